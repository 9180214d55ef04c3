using Client.Features.Lobby;
using Client.Ui.Screens;
using Client.Ui.Widgets;
using Scene.Layout;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season.Inbox;

/// <summary>What the player has of one currency.</summary>
public sealed class GBInboxTopBar : GBBalance;

/// <summary>The prizes in a row, each in a slot that stays when it goes.</summary>
public sealed class GBInboxScene : GBScreen<IInboxModuleInternal>
{
    private const int FewestSlots = 4;

    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly FlexPlaceholder _flexPlaceholder = null!;
    [ViewPart] private readonly ViewItem _emptySlot = null!;
    [ViewPart] private readonly Button _claimAllButton = null!;
    [ViewPart("backButton")] private readonly Button _closeSceneButton = null!;
    [ViewPart] private readonly Button _tooltipButton = null!;
    [ViewPart] private readonly BriefMessage _tooltip = null!;

    public IFlexPlaceholder FlexPlaceholder => _flexPlaceholder;

    private Canvas Canvas => SceneObject.GetComponent<Canvas>()!;

    private BaseInboxClaimableWidget[] Widgets =>
        [.. _flexPlaceholder.SceneObject.GetComponentsInChildren<BaseInboxClaimableWidget>()];

    public void CreateEmptySlots(int widgets)
    {
        for (var i = 0; widgets > 0 && i < Math.Max(widgets, FewestSlots); i++)
        {
            _emptySlot.Create();
        }
    }

    /// <summary>All prizes are there.</summary>
    public void UpdateScene() => UpdateEnabledElements(Widgets.Length);

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _claimAllButton.Clicked += _module.OnClaimAllButtonPressed;
        _closeSceneButton.Clicked += _module.ExitInbox;
        _tooltipButton.Clicked += _tooltip.Show;
        SubscribeToEvent<InboxClosedEvent>(_ => SceneObject.Destroy());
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

    private void UpdateEnabledElements(int widgets) => _state.Show(widgets switch
    {
        <= 0 => "nothing",
        1 => "one",
        _ => "several",
    });
}
