using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Missions;

/// <summary>Says what went wrong, before the same is tried again.</summary>
public sealed class GBMissionFailure : Component
{
    private const string Clip = "Show";

    // Long enough to read it where nothing moves.
    private const float StillDuration = 2f;

    [ViewPart] private readonly Animator? _animator;
    [ViewSetting] private readonly float _stayDuration = 1.5f;

    [ViewSetting]
    public MatchMissionType MissionType { get; private set; }

    public IEnumerator<Wait> Show()
    {
        try
        {
            SceneObject.SetActive(true);
            _animator?.Play(Clip);
            yield return Wait.For(_animator.WaitForAnimationEnd(Clip));
            yield return Wait.Seconds(_animator is null ? StillDuration : _stayDuration);
        }
        finally
        {
            SceneObject.SetActive(false);
        }
    }
}
