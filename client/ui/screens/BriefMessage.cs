using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Screens;

/// <summary>
/// A word from the game that goes by itself, such as why a prize cannot be taken yet. It comes with "Show" and goes with "Hide". Another
/// "Show" meanwhile makes it stay longer, and that of another one of the same name cuts it short.
/// </summary>
public sealed class BriefMessage : Component
{
    [ViewSetting] private readonly float _staySeconds = 3.5f;

    public bool IsThere => SceneObject.IsActive;

    public void Show()
    {
        // Two that stand side by side would cover each other.
        foreach (var other in World.All<BriefMessage>().Where(other => other != this && other.SceneObject.Name == SceneObject.Name))
        {
            other.Hide();
        }

        StopAllRoutines();
        var animator = SceneObject.GetComponent<Animator>()!;
        if (!IsThere || animator.IsIn("Hide"))
        {
            SceneObject.SetActive(true);
            animator.Play("Show");
        }

        StartRoutine(StayAndGo());
    }

    private void Hide()
    {
        StopAllRoutines();
        StartRoutine(Go());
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
