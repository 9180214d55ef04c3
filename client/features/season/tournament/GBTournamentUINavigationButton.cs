using Client.Core;
using Client.Ui.Screens;
using Client.Ui.Sound;
using Client.Ui.Toolkit;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Tournament;

/// <summary>Leads to a page of the cup. Before the player is in the cup, only the page that says how to get in is open.</summary>
public sealed class GBTournamentUINavigationButton : BaseSceneBehaviour<ITournamentModuleInternal>
{
    [ViewPart] private readonly Toggle _viewNavigationButton = null!;
    [ViewPart] private readonly SceneObject? _lockImage = null;
    [ViewPart] private readonly BriefMessage? _feedback = null;
    [ViewSetting] private readonly TournamentViewType _viewType = TournamentViewType.Paytable;
    private bool _locked;

    public event Action<TournamentViewType>? Clicked;

    /// <summary>Clicked while it is locked.</summary>
    public event Action? Refused;

    public void Select() => _viewNavigationButton.IsOn = true;

    public void Click()
    {
        if (!_locked)
        {
            Clicked?.Invoke(_viewType);
        }
        else if (_feedback is { IsThere: false })
        {
            StartRoutine(ShowLockedFeedback());
            Refused?.Invoke();
        }
    }

    protected override void ManagedAwake()
    {
        _viewNavigationButton.Clicked += Click;
        SubscribeToEvent<PlayerTournamentEligibilityEvent>(e =>
        {
            _locked = !e.IsEligible && _viewType != TournamentViewType.Paytable;
            _lockImage?.SetActive(_locked);
        });
    }

    /// <summary>Meanwhile it cannot be pressed once more.</summary>
    private IEnumerator<Wait> ShowLockedFeedback()
    {
        _viewNavigationButton.IsInteractable = false;
        _feedback!.Show();
        World.Tweens.PunchScale(_lockImage!, 0.4f, 0.3f, swings: 2);
        InterfaceSound.Refuse();
        yield return Wait.Until(() => !_feedback.SceneObject.IsActive);
        _viewNavigationButton.IsInteractable = true;
    }
}

/// <summary>The way out.</summary>
public sealed class GBTournamentBackButton : BaseSceneBehaviour<ITournamentModuleInternal>
{
    [ViewPart] private readonly DoubleActionButton _button = null!;

    protected override void ManagedAwake() => _button.ClickWithEventData += _ => _module.OnBackButtonClicked();
}
