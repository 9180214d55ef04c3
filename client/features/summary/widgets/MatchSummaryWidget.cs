using Client.Ui.Sound;
using Client.Ui.Toolkit;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Summary.Widgets;

/// <summary>A widget after a match. It comes as things stood before, and shows in its turn how the match has moved them.</summary>
public abstract class MatchSummaryWidget : FlexWidget
{
    private const float SecondsBetweenClicks = 0.05f;

    [ViewPart] private readonly CanvasGroup _canvasGroup = null!;
    [ViewSetting] private readonly float _activationStartDelay = 0f;

    /// <summary>Everything has been shown: what follows may begin.</summary>
    public event Action? OnActivationAnimationFinishedCallback;

    /// <summary>False behind another card, and behind another room.</summary>
    private bool IsSeen => World.Screen.Items.Any(item => item.Alpha > 0f && item.Graphic.SceneObject.IsInside(SceneObject));

    public void StartActivateAnimation() => StartRoutine(ActivateWithDelay());

    public void Show() => SetVisible(isVisible: true);

    /// <summary>Makes room for another card. It goes on meanwhile.</summary>
    public void HideWidget() => SetVisible(isVisible: false);

    /// <summary>Begins to show what is new. Implementations call <see cref="OnActivationAnimationFinished"/> at the end.</summary>
    protected abstract void Activate();

    protected void OnActivationAnimationFinished() => OnActivationAnimationFinishedCallback?.Invoke();

    /// <summary>Lets a number run up, with a soft click for each step, and its bar with it.</summary>
    protected IEnumerator<Wait> Count(
        float from, float to, Action<float> show, float duration, AnimatedSlider? bar = null, Ease ease = Ease.Out)
    {
        if (from == to)
        {
            yield break;
        }

        bar?.AnimateToTargetValue();
        var count = World.Tweens.Value(from, to, duration, show).With(ease).For(this);
        for (var seconds = 0f; count.IsRunning; seconds += SecondsBetweenClicks)
        {
            if (IsSeen)
            {
                InterfaceSound.Count(seconds / duration);
            }

            yield return Wait.Seconds(SecondsBetweenClicks);
        }
    }

    private void SetVisible(bool isVisible) =>
        _canvasGroup.Show(isVisible);

    private IEnumerator<Wait> ActivateWithDelay()
    {
        if (_activationStartDelay > 0f)
        {
            yield return Wait.Seconds(_activationStartDelay);
        }

        Activate();
    }
}
