using Client.Core.Tools;
using Client.Ui.Sound;
using Scene.Rendering;

namespace Client.Features.Athletes;

/// <summary>What the client knows of an athlete or a skin beyond its numbers.</summary>
/// <param name="TemplateId">The id of the athlete, or of the skin.</param>
/// <param name="ParentTemplateId">Whose skin it is.</param>
/// <param name="BallerName">For the eye.</param>
/// <param name="Tagline">One line that says who this is.</param>
/// <param name="Portrait">All pictures are drawn from the figure itself, the small ones from its head.</param>
/// <param name="Habits">What the athlete does and says.</param>
public sealed record AthleteData(
    string TemplateId, string? ParentTemplateId, string BallerName, string Tagline, FigureLook Portrait, AthleteHabits Habits);

/// <summary>Clips and voices of which one is taken at random.</summary>
public sealed record AthleteHabits(
    WeightedBucket<string> GoalCutsceneAnimations,
    WeightedBucket<string> IdleBreakers,
    WeightedBucket<string> IdleBreakersWithBall,
    WeightedBucket<SoundDesign> TaglineSounds,
    WeightedBucket<SoundDesign> TeamVsTeamSounds,
    WeightedBucket<SoundDesign> UpgradeSkillSounds,
    WeightedBucket<SoundDesign> UpgradeBallerSounds,
    WeightedBucket<SoundDesign> AssignedToLineupSounds,
    WeightedBucket<SoundDesign> GoalCutsceneSounds,
    WeightedBucket<SoundDesign> WinCutsceneSounds,
    WeightedBucket<SoundDesign> TieCutsceneSounds);
