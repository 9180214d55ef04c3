using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Screens;

/// <summary>
/// A word from the game that goes by itself, such as why a prize cannot be taken yet. It comes with "Show" and goes with "Hide". Another
/// "Show" meanwhile makes it stay longer.
/// </summary>
public sealed class BriefMessage : Component
{
    [ViewSetting] private readonly float _staySeconds = 3.5f;

    public bool IsThere => SceneObject.IsActive;

    public void Show()
    {
        StopAllRoutines();
        var animator = SceneObject.GetComponent<Animator>()!;
        if (!IsThere || animator.IsIn("Hide"))
        {
            SceneObject.SetActive(true);
            animator.Play("Show");
        }

        StartRoutine(StayAndGo());
    }

    /// <summary>Cuts it short.</summary>
    public void Hide()
    {
        if (IsThere)
        {
            StopAllRoutines();
            StartRoutine(Go());
        }
    }

    private IEnumerator<Wait> StayAndGo()
    {
        yield return Wait.Seconds(_staySeconds);
        yield return Wait.For(Go());
    }

    private IEnumerator<Wait> Go()
    {
        yield return Wait.For(SceneObject.GetComponent<Animator>().PlayToEnd("Hide"));
        SceneObject.SetActive(false);
    }
}
