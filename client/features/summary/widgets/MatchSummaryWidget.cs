using Client.Core.Animation;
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
    private bool _isStarted;
    private bool _isFinished;
    private bool _isHurried;
    private bool _isPressed;

    /// <summary>Everything has been shown, or nobody waits for it any more: what follows may begin.</summary>
    public event Action? OnActivationAnimationFinishedCallback;

    /// <summary>Whether somebody in a hurry goes on before everything has been shown.</summary>
    protected virtual bool CanBeSkipped => true;

    public void StartActivateAnimation()
    {
        _isStarted = true;
        if (!IsActiveAndEnabled)
        {
            OnActivationAnimationFinished();
            return;
        }

        StartRoutine(ActivateWithDelay());
        FinishInHurry();
    }

    /// <summary>Numbers no longer take their time, and what follows does not wait.</summary>
    public void Hurry()
    {
        _isHurried = _isPressed = true;
        FinishInHurry();
    }

    public void Show() => SetVisible(isVisible: true);

    /// <summary>Makes room for another card. It goes on meanwhile.</summary>
    public void HideWidget() => SetVisible(isVisible: false);

    /// <summary>Begins to show it. Whoever does so calls <see cref="OnActivationAnimationFinished"/> at its end.</summary>
    protected abstract void Activate();

    protected void OnActivationAnimationFinished()
    {
        if (!_isFinished)
        {
            _isFinished = true;
            OnActivationAnimationFinishedCallback?.Invoke();
        }
    }

    /// <summary>Some time to read, also for those in a hurry, or until the next press.</summary>
    protected Wait LetRead(float seconds)
    {
        _isPressed = false;
        return this.WaitWhileWithTimeout(() => !_isPressed, seconds);
    }

    /// <summary>Lets a number run up, with a soft click for each step, and its bars with it.</summary>
    protected IEnumerator<Wait> Count(
        float from, float to, Action<float> show, float duration, IReadOnlyList<AnimatedSlider> bars, Ease ease = Ease.Out)
    {
        if (from == to)
        {
            yield break;
        }

        foreach (var bar in bars)
        {
            bar.AnimateToTargetValue();
        }

        var count = World.Tweens.Value(from, to, duration, show).With(ease).For(this);
        for (var seconds = 0f; count.IsRunning && !_isHurried; seconds += SecondsBetweenClicks)
        {
            InterfaceSound.Count(seconds / duration);
            yield return Wait.Seconds(SecondsBetweenClicks);
        }

        count.Complete();
        foreach (var bar in bars)
        {
            bar.JumpToTargetValue();
        }
    }

    private void SetVisible(bool isVisible) =>
        (_canvasGroup.Alpha, _canvasGroup.IsInteractable, _canvasGroup.BlocksTouches) = (isVisible ? 1f : 0f, isVisible, isVisible);

    private void FinishInHurry()
    {
        if (_isStarted && _isHurried && CanBeSkipped)
        {
            OnActivationAnimationFinished();
        }
    }

    private IEnumerator<Wait> ActivateWithDelay()
    {
        if (_activationStartDelay > 0f)
        {
            yield return Wait.Seconds(_activationStartDelay);
        }

        Activate();
    }
}
