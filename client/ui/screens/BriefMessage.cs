using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;

namespace Client.Ui.Screens;

/// <summary>Says something for as long as the first state of its animator lasts, such as why a prize cannot be taken yet.</summary>
public sealed class BriefMessage : Component
{
    /// <summary>From the beginning, also when it is there already.</summary>
    public void Show()
    {
        SceneObject.SetActive(false);
        SceneObject.SetActive(true);
    }

    protected override void OnEnable() => StartRoutine(Play());

    private IEnumerator<Wait> Play()
    {
        if (SceneObject.GetComponent<Animator>() is { Definition.States: [var first, ..] } animator)
        {
            animator.Play(first.Name);
            yield return Wait.For(animator.WaitForAnimationEnd(first.Name));
        }

        SceneObject.SetActive(false);
    }
}
