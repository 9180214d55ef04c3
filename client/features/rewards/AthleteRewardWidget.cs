using Client.Features.Athletes;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Rewards;

/// <summary>An athlete as a reward, with the skills that it brings.</summary>
public sealed class AthleteRewardWidget : RewardWidget
{
    private const float SecondsToLook = 3f;

    [ViewPart("won")] private readonly GBNewcomer _newcomer = null!;

    /// <summary>Where the cards of its skills belong.</summary>
    [field: ViewPart("athleteSpecialSkills")]
    public SceneObject Skills { get; } = null!;

    public void Populate(AthleteMetaData athlete) => _newcomer.Populate(athlete);

    protected override IEnumerator<Wait> Play(bool autoClaim, bool showOpaqueBackground)
    {
        yield return Wait.Until(() => _newcomer.IsKnown);
        yield return Pause(autoClaim ? SecondsToLook : ForAPress);
    }
}
