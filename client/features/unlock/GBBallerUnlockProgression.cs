using Client.Core;
using Client.Core.Animation;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Ui.Screens;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Unlock;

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
    private bool _isSkipped;

    /// <summary>Ends when it has been seen. Over a card that is full comes the athlete.</summary>
    /// <param name="athlete">Who comes nearer.</param>
    /// <param name="tokens">From where to where.</param>
    /// <param name="showNewAnimation">Whether somebody new follows: then there is more to celebrate.</param>
    public Task Show(CatalogAthleteData athlete, UnlockProgressTokens tokens, bool showNewAnimation)
    {
        _card.SceneObject.GetComponent<RarityPaint>()!.Show(athlete.Rarity);
        _name.Text = athlete.BallerName;
        _progressDelta.Text = $"+ {tokens.To - tokens.From}";
        _progressDeltaContent.SetActive(false);
        _newBallerContent.SetActive(tokens.From == 0);
        ShowTokens(tokens.From);

        // The bar shows a way. Who has not moved has none.
        var (start, end) = tokens.To == tokens.From ? (0f, 0f) : (ShareOf(tokens.From), ShareOf(tokens.To));
        _slider.SetSliderValue(start);
        _module.RequestAthleteByTemplateId(athlete.TemplateId, _portrait.SceneObject.InstanceId).Forget();
        return this.Play(Progress());

        IEnumerator<Wait> Progress()
        {
            _card.TrySetTrigger(showNewAnimation ? "ShowNew" : "ShowProgress");
            yield return WaitOrSkip(SecondsToArrive);
            _slider.AnimateToSpecificValue(end);
            yield return Wait.Until(() => _isSkipped || _slider.Value >= end);
            ShowTokens(tokens.To);
            _card.Play("ShowDelta");
            yield return WaitOrSkip(SecondsToRead);
            if (!tokens.IsComplete)
            {
                _card.Play("Hide");
                yield return Wait.For(_card.WaitForAnimationEnd("Hide"));
            }
        }

        void ShowTokens(int count) => _progress.Text = $"{count} / {tokens.Target}";

        float ShareOf(int count) => tokens.Target > 0 ? count / (float)tokens.Target : 1f;
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _skipButton.Clicked += () => _isSkipped = true;
    }

    private Wait WaitOrSkip(float seconds) => this.WaitWhileWithTimeout(() => !_isSkipped, seconds);
}
