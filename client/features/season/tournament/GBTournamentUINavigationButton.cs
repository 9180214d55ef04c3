using Client.Core;
using Client.Ui.Screens;
using Client.Ui.Sound;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Tournament;

/// <summary>Leads to a page of the cup. Whoever is not in yet finds all of them locked but the one that says how to get in.</summary>
public sealed class GBTournamentUINavigationButton : BaseSceneBehaviour<ITournamentModuleInternal>
{
    [ViewPart] private readonly Toggle _viewNavigationButton = null!;
    [ViewPart] private readonly SceneObject? _lockImage = null;
    [ViewPart] private readonly BriefMessage? _feedback = null;
    [ViewPart("feedback")] private readonly Label? _lockText = null;
    [ViewSetting] private readonly TournamentViewType _viewType = TournamentViewType.Paytable;
    private bool _locked;

    public event Action<TournamentViewType>? Clicked;

    /// <summary>Clicked while it is locked.</summary>
    public event Action<GBTournamentUINavigationButton>? Refused;

    public void Select() => _viewNavigationButton.IsOn = true;

    public void Click()
    {
        if (_locked)
        {
            ShowLockedFeedback();
            Refused?.Invoke(this);
        }
        else
        {
            Clicked?.Invoke(_viewType);
        }
    }

    /// <summary>Cuts short what it says about its lock.</summary>
    public void Hide() => _feedback?.SceneObject.SetActive(false);

    protected override void ManagedAwake()
    {
        _viewNavigationButton.Clicked += Click;
        SubscribeToEvent<InitTournamentRootUIEvent>(
            e => _lockText?.Text = $"Opens with your first {e.PaytableData.Eligibility!.Threshold} points");
        SubscribeToEvent<PlayerTournamentEligibilityEvent>(e =>
        {
            _locked = !e.IsEligible && _viewType != TournamentViewType.Paytable;
            _lockImage?.SetActive(_locked);
        });
    }

    private void ShowLockedFeedback()
    {
        if (!_feedback!.SceneObject.IsActive)
        {
            _feedback.Show();
            World.Tweens.PunchScale(_lockImage!, 0.4f, 0.3f, swings: 2);
            InterfaceSound.Refuse();
        }
    }
}

/// <summary>The way out.</summary>
public sealed class GBTournamentBackButton : BaseSceneBehaviour<ITournamentModuleInternal>
{
    [ViewPart] private readonly Button _button = null!;

    protected override void ManagedAwake() => _button.Clicked += _module.OnBackButtonClicked;
}
