using Client.Core.Animation;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Input.Controls;

/// <summary>A plain button of the panel: shoot, switch, sprint.</summary>
public class GBMatchInputButton : Component, IInputVisibilityHandler
{
    private const string ShowState = "Show";
    private const string HideState = "Hide";
    private const string IdleState = "Idle";

    [ViewPart] private readonly KORVUButton? _button = null;

    protected Animator? Animator => SceneObject.GetComponent<Animator>();

    public void SubscribeToOnClick(Action listener)
    {
        if (_button is not null)
        {
            _button.Clicked += listener;
        }
    }

    public void SubscribeToPointerDown(Action listener) => _button?.SubscribeToPointerDown(_ => listener());

    public void SubscribeToPointerUp(Action listener) => _button?.SubscribeToPointerUp(_ => listener());

    /// <inheritdoc cref="KORVUButton.SubscribeToPointerLost"/>
    public void SubscribeToPointerLost(Action listener) => _button?.SubscribeToPointerLost(listener);

    /// <summary>Pale, it says that it does nothing now.</summary>
    public void SetPale(bool isPale)
    {
        const float Pale = 0.4f;

        (SceneObject.GetComponent<CanvasGroup>() ?? SceneObject.AddComponent<CanvasGroup>()).Alpha = isPale ? Pale : 1f;
    }

    public IEnumerator<Wait> Show()
    {
        DisplayImmediate(isVisible: true);
        if (Animator.TrySetTrigger(ShowState))
        {
            yield return Wait.For(Animator.WaitForAnimationEnd(ShowState));
        }
    }

    public IEnumerator<Wait> HideButton()
    {
        if (Animator.TrySetTrigger(HideState))
        {
            yield return Wait.For(Animator.WaitForAnimationEnd(HideState));
        }

        SceneObject.SetActive(false);
    }

    public void DisplayImmediate(bool isVisible)
    {
        SceneObject.SetActive(isVisible);
        if (isVisible)
        {
            // As large as ever, also after it went away step by step.
            Animator?.Play(IdleState);
        }
    }
}
