using Client.Core;
using Client.Core.Animation;
using Client.Features.Skills;
using Client.Ui.Screens;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Unlock;

/// <summary>Somebody comes nearer to the team. A press goes on at once.</summary>
public sealed class GBBallerUnlockProgression : GBScreen<IBallerUnlockModuleInternal>
{
    private const float SecondsToArrive = 0.35f;
    private const float SecondsToRead = 0.9f;

    [ViewPart] private readonly Animator _card = null!;
    [ViewPart] private readonly FigureView _portrait = null!;
    [ViewPart] private readonly Label _name = null!;
    [ViewPart] private readonly Label _progress = null!;
    [ViewPart] private readonly AnimatedSlider _slider = null!;
    [ViewPart] private readonly SceneObject _progressDeltaContent = null!;
    [ViewPart("progressDeltaContent")] private readonly Label _progressDelta = null!;
    [ViewPart] private readonly SceneObject _newBallerContent = null!;
    [ViewPart] private readonly Button _skipButton = null!;
    private ShowAthleteUnlockProgressEvent _shown = null!;
    private float _sliderTargetValue;
    private bool _isSkipped;
    private bool _isClaimed;

    private bool WasCompleted => _shown.To >= _shown.Target;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _skipButton.Clicked += () => _isSkipped = true;
        SubscribeToEvent<ShowAthleteUnlockProgressEvent>(ShowProgress);
        SubscribeToEvent<DestroyBallerProgressionEvent>(_ => Close());
    }

    /// <summary>Whoever waits for it goes on, whatever has taken it away.</summary>
    protected override void ManagedCleanup()
    {
        if (!_isClaimed)
        {
            _module.OnProgressionClosed();
        }
    }

    private void ShowProgress(ShowAthleteUnlockProgressEvent e)
    {
        _shown = e;
        _card.SceneObject.GetComponent<RarityPaint>()!.Show(e.Rarity);
        _name.Text = e.BallerName;
        _progress.Text = $"{e.From} / {e.Target}";
        _progressDelta.Text = $"+ {e.To - e.From}";
        _progressDeltaContent.SetActive(false);
        _newBallerContent.SetActive(e.From == 0);

        // The bar shows a way. Who has not moved has none.
        var (start, end) = e.To == e.From ? (0f, 0f) : (ShareOf(e.From), ShareOf(e.To));
        _slider.SetSliderValue(start);
        _sliderTargetValue = end;
        _module.RequestAthleteByTemplateId(e.TemplateId, _portrait.SceneObject.InstanceId).Forget();
        StartRoutine(Play());

        float ShareOf(int count) => e.Target > 0 ? count / (float)e.Target : 1f;
    }

    private IEnumerator<Wait> Play()
    {
        _card.TrySetTrigger(_shown.ShowNewAnimation ? "ShowNew" : "ShowProgress");
        yield return WaitOrSkip(SecondsToArrive);
        yield return Wait.For(AnimateSlider());
        _card.Play("ShowDelta");
        yield return WaitOrSkip(SecondsToRead);
        OnProgressEnded();
    }

    private IEnumerator<Wait> AnimateSlider()
    {
        _slider.AnimateToSpecificValue(_sliderTargetValue);
        yield return Wait.Until(() => _isSkipped || _slider.Value >= _sliderTargetValue);
        _progress.Text = $"{_shown.To} / {_shown.Target}";
    }

    /// <summary>Over a card that is full comes the athlete.</summary>
    private void OnProgressEnded()
    {
        if (WasCompleted)
        {
            _isClaimed = true;
            _module.ShowClaimBaller(_shown.TemplateId).Forget();
        }
        else
        {
            StartRoutine(Leave());
        }
    }

    private IEnumerator<Wait> Leave()
    {
        _card.Play("Hide");
        yield return Wait.For(_card.WaitForAnimationEnd("Hide"));
        Close();
    }

    private Wait WaitOrSkip(float seconds) => this.WaitWhileWithTimeout(() => !_isSkipped, seconds);
}
