using Client.Features.Athletes;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>How near an athlete is to the next level. What changes is seen to move, over the end of a level, too.</summary>
public sealed class GBBallerLevelProgression : Component
{
    private const float SecondsOnFull = 1f;

    [ViewPart] private readonly Slider _ballerLevelProgressionSlider = null!;
    [ViewPart] private readonly Label _ballerLevelProgressionLabel = null!;
    [ViewSetting] private readonly float _animationStartDelay = 0f;
    [ViewSetting] private readonly float _animationDuration = 2f;
    [ViewSetting] private readonly Ease _animationCurve = Ease.Linear;
    private XP? _oldXp;
    private int _oldLevel;
    private bool _wasOnHighest;

    /// <summary>At once. On the highest level there is nothing to show.</summary>
    public void SetLevelProgression(XP? levelsXp, AthleteMetaData athleteMetaData)
    {
        StopAllRoutines();
        World.Tweens.Kill(this);
        Keep(levelsXp, athleteMetaData);
        SceneObject.SetActive(levelsXp is not null && !_wasOnHighest);
        if (levelsXp is not null)
        {
            Show(levelsXp.Current, levelsXp.Target);
        }
    }

    /// <summary>From what was shown last.</summary>
    /// <param name="levelsXp">How it stands now.</param>
    /// <param name="athleteMetaData">The athlete as they are now.</param>
    /// <param name="onTargetReached">Called when a level is seen to be full.</param>
    public IEnumerator<Wait> PlayLevelProgression(XP? levelsXp, AthleteMetaData athleteMetaData, Action? onTargetReached = null)
    {
        if (_wasOnHighest || _oldXp is not { } oldXp)
        {
            yield break;
        }

        if (IsOnHighest(athleteMetaData))
        {
            // Nothing comes after the highest level: there it stays full.
            StartRoutine(XPLevelProgressionRoutine(
                oldXp.Current, oldXp.Target, oldXp.Target, _animationDuration, _animationStartDelay, onTargetReached));
        }
        else if (levelsXp is not null)
        {
            yield return Wait.For(athleteMetaData.Level > _oldLevel
                ? XPLevelProgressionRoutineWithLevelChange(oldXp, levelsXp, _animationDuration, onTargetReached)
                : XPLevelProgressionRoutine(oldXp.Current, levelsXp.Current, levelsXp.Target, _animationDuration, _animationStartDelay));
        }

        Keep(levelsXp, athleteMetaData);
    }

    private static bool IsOnHighest(AthleteMetaData athlete) => athlete.Level == athlete.CatalogData?.LevelData.Max;

    private void Keep(XP? xp, AthleteMetaData athlete) =>
        (_oldXp, _oldLevel, _wasOnHighest) = (xp, athlete.Level, IsOnHighest(athlete));

    /// <param name="oldXp">What was shown last.</param>
    /// <param name="newXp">How it stands on the next level.</param>
    /// <param name="duration">Of both parts together, so that the bar moves at one speed.</param>
    /// <param name="onTargetReached">Called between them.</param>
    private IEnumerator<Wait> XPLevelProgressionRoutineWithLevelChange(XP oldXp, XP newXp, float duration, Action? onTargetReached)
    {
        var rest = oldXp.Target - oldXp.Current;
        var first = duration * rest / Math.Max(rest + newXp.Current, 1);
        yield return Wait.For(XPLevelProgressionRoutine(
            oldXp.Current, oldXp.Target, oldXp.Target, first, _animationStartDelay, onTargetReached));
        yield return Wait.Seconds(SecondsOnFull);
        yield return Wait.For(XPLevelProgressionRoutine(0, newXp.Current, newXp.Target, duration - first, startDelay: 0f));
    }

    private IEnumerator<Wait> XPLevelProgressionRoutine(
        int from, int to, int target, float duration, float startDelay, Action? onTargetReached = null)
    {
        yield return Wait.Seconds(startDelay);
        var filling = World.Tweens.Value(from, to, duration, value => Show((int)value, target)).With(_animationCurve).For(this);
        yield return Wait.Until(() => !filling.IsRunning);
        onTargetReached?.Invoke();
    }

    private void Show(int current, int target)
    {
        _ballerLevelProgressionLabel.Text = $"{current} / {target}";
        _ballerLevelProgressionSlider.Value = current / (float)target;
    }
}
