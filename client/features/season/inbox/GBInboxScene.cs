using Client.Features.Lobby;
using Client.Ui.Screens;
using Client.Ui.Widgets;
using Scene.Layout;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Inbox;

/// <summary>What the player has of one currency.</summary>
public sealed class GBInboxTopBar : GBBalance;

/// <summary>The prizes in a row. Where there are few, free places follow them.</summary>
public sealed class GBInboxScene : GBScreen<IInboxModuleInternal>
{
    private const int FewestPlaces = 4;

    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly FlexPlaceholder _flexPlaceholder = null!;
    [ViewPart] private readonly FlexPlaceholder _status = null!;
    [ViewPart] private readonly ViewItem _emptySlot = null!;
    [ViewPart] private readonly Button _claimAllButton = null!;
    [ViewPart("backButton")] private readonly Button _closeSceneButton = null!;
    [ViewPart] private readonly Button _tooltipButton = null!;
    [ViewPart] private readonly BriefMessage _tooltip = null!;
    private int _places;

    public IFlexPlaceholder FlexPlaceholder => _flexPlaceholder;

    public IFlexPlaceholder StatusPlaceholder => _status;

    private Canvas Canvas => SceneObject.GetComponent<Canvas>()!;

    private BaseInboxClaimableWidget[] Widgets =>
        [.. _flexPlaceholder.SceneObject.GetComponentsInChildren<BaseInboxClaimableWidget>()];

    /// <summary>All prizes are there.</summary>
    public void UpdateScene()
    {
        var widgets = Widgets;
        _places = Math.Max(widgets.Length, FewestPlaces);
        UpdateEnabledElements(widgets.Length);
        widgets.FirstOrDefault()?.Focus();
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _claimAllButton.Clicked += _module.OnClaimAllButtonPressed;
        _closeSceneButton.Clicked += _module.ExitInbox;
        _tooltipButton.Clicked += _tooltip.Show;
        SubscribeToEvent<InboxClosedEvent>(_ => Close());
        SubscribeToEvent<InboxClaimBallerOpenedEvent>(_ => Canvas.IsEnabled = false);
        SubscribeToEvent<InboxClaimBallerClosedEvent>(_ => Canvas.IsEnabled = true);
        SubscribeToEvent<ClaimableWidgetClosedEvent>(e => UpdateEnabledElements(e.NewAmountOfWidgets));
        SubscribeToEvent<InboxClaimAllRewardsEvent>(e =>
        {
            if (e.IsSuccess)
            {
                Array.ForEach(Widgets, widget => widget.SceneObject.Destroy());
                UpdateEnabledElements(0);
            }
        });
    }

    private void UpdateEnabledElements(int widgets)
    {
        _state.Show(widgets switch
        {
            <= 0 => "nothing",
            1 => "one",
            _ => "several",
        });
        CreateEmptySlots();
    }

    private void CreateEmptySlots()
    {
        while (_flexPlaceholder.SceneObject.Children.Count(child => !child.IsDestroyed) < _places)
        {
            _emptySlot.Create();
        }
    }
}
