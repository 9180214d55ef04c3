using Client.Core;
using Client.Core.Animation;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Unlock;

/// <summary>Shows how an athlete comes nearer to the team. Its animator calls the steps.</summary>
public sealed class GBBallerUnlockProgression : BaseSceneBehaviour<IBallerUnlockModuleInternal>
{
    [ViewPart("card")] private readonly Animator _animator = null!;
    [ViewPart("card")] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly FigureView _portrait = null!;
    [ViewPart] private readonly Label _name = null!;
    [ViewPart] private readonly Label _progress = null!;
    [ViewPart] private readonly AnimatedSlider _slider = null!;
    [ViewPart] private readonly SceneObject _progressDeltaContent = null!;
    [ViewPart("progressDeltaContent")] private readonly Label _progressDelta = null!;
    [ViewPart] private readonly SceneObject _newBallerContent = null!;
    private string _templateId = string.Empty;
    private float _sliderTargetValue;
    private int _progressTo;
    private int _progressTarget;
    private bool _wasCompleted;

    [Operation]
    public void AnimateSlider() => _slider.AnimateToSpecificValueTween(_sliderTargetValue).Then(ShowReached);

    [Operation]
    public void ShowDelta() => _animator.Play("ShowDelta");

    /// <summary>Over a card that is full comes the athlete.</summary>
    [Operation]
    public void OnProgressEnded()
    {
        if (_wasCompleted)
        {
            _module.ShowClaimBaller(_templateId).Forget();
        }
        else
        {
            _animator.Play("Hide");
        }
    }

    [Operation]
    public void OnAnimationDone()
    {
        SceneObject.Destroy();
        _module.OnProgressionClosed();
    }

    protected override void ManagedAwake()
    {
        SubscribeToEvent<ShowAthleteUnlockProgressEvent>(ShowProgress);
        SubscribeToEvent<DestroyBallerProgressionEvent>(_ => SceneObject.Destroy());
    }

    private void ShowProgress(ShowAthleteUnlockProgressEvent e)
    {
        (_templateId, _progressTo, _progressTarget, _wasCompleted) = (e.TemplateId, e.To, e.Target, e.To == e.Target);
        _paint.Show(e.Rarity);
        _portrait.Show(e.BallerPortrait, e.Alignment);
        _name.Text = e.BallerName;
        _progress.Text = $"{e.From} / {e.Target}";
        _progressDeltaContent.SetActive(false);
        _progressDelta.Text = $"+ {e.To - e.From}";

        // The bar shows a way. Who has not moved has none.
        var (start, end) = e.To == e.From ? (0f, 0f) : (ShareOf(e.From), ShareOf(e.To));
        _slider.SetSliderValue(start);
        _sliderTargetValue = end;
        _newBallerContent.SetActive(e.From == 0);
        _animator.TrySetTrigger(e.ShowNewAnimation ? "ShowNew" : "ShowProgress");

        float ShareOf(int count) => e.Target > 0 ? count / (float)e.Target : 1f;
    }

    private void ShowReached() => _progress.Text = $"{_progressTo} / {_progressTarget}";
}
