using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Missions;

/// <summary>Says what is to be done, and with which key.</summary>
public sealed class GBMissionObjective : Component
{
    [ViewPart] private readonly Animator? _animator;

    [ViewSetting]
    public MatchMissionType MissionType { get; private set; }

    public void HideImmediate() => SceneObject.SetActive(false);

    public IEnumerator<Wait> Show()
    {
        SceneObject.SetActive(true);
        return Play("Show");
    }

    /// <summary>The card stays, with its mark. One without an animation just goes.</summary>
    public IEnumerator<Wait> Complete()
    {
        if (_animator is null)
        {
            HideImmediate();
        }

        return Play("Complete");
    }

    public IEnumerator<Wait> HideObjective()
    {
        try
        {
            yield return Wait.For(Play("Hide"));
        }
        finally
        {
            // Also when the interface goes meanwhile: it would come back with the card.
            HideImmediate();
        }
    }

    /// <summary>Each is a trigger and the state to which it leads. A hidden card ends at once.</summary>
    private IEnumerator<Wait> Play(string state)
    {
        _animator.TrySetTrigger(state);
        return _animator.WaitForAnimationEnd(state);
    }
}
