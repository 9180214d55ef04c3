using Client.Core;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Ballers.Unlock;
using Client.Features.Missions;
using Client.Features.Rewards;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens;
using Client.Ui.Screens.Errors;
using Client.Ui.Widgets;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Season.Inbox;

[RegisteredAs<IInboxModule>]
public sealed class InboxModule(BaseClient client)
    : ServerScreenModule<InboxData, InboxComponentData>(client), IInboxModule, IInboxModuleInternal, IInitializeFlexWidgets,
        IClaimBallerViewController
{
    private const string Origin = "inbox";

    [Neighbour] private readonly IFlexibleFrameService _flexibleFrameService = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IMissionModule _missionModule = null!;
    [Neighbour] private readonly IRewardsModule _rewardsModule = null!;
    [Neighbour] private readonly IBallerUnlockModule _ballerUnlockModule = null!;
    [Neighbour] private readonly IFlowFactory _flowFactory = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    private GBInboxScene? _scene;

    public bool IsInboxOpen => IsModuleEnabled && _moduleData.IsOpen;

    public override void OnInit() => _componentService.RegisterMapper(InboxData.JsonName, new InboxComponentParser());

    public async Task<bool> OpenInbox()
    {
        if (!IsModuleEnabled || _moduleData.IsOpen)
        {
            return false;
        }

        _moduleData.IsOpen = true;
        _moduleData.Widgets.Clear();
        try
        {
            // The screen is read while the answer is on its way.
            var fetching = FetchScene(InboxData.JsonName);
            await _assetService.PreLoadAsset<ViewTemplate>(InboxData.InboxSceneAsset);
            if (!await fetching)
            {
                return false;
            }

            _scene = await OpenScreen<GBInboxScene>(InboxData.InboxSceneAsset);
            if (_moduleData.Widgets.Find(widget => widget.Asset?.Contains("claim_all", StringComparison.Ordinal) == true) is { } button)
            {
                // The screen has its own.
                _moduleData.Widgets.Remove(button);
            }

            _moduleData.AmountOfWidgetsInScreen = _moduleData.Widgets.Count;
            _scene.CreateEmptySlots(_moduleData.Widgets.Count);
            await LoadWidgets(
                _scene.FlexPlaceholder,
                _moduleData.Widgets.Where(message => _flexibleFrameService.Map(message) is { Asset: not InboxData.EmptySlotAsset }));
            _scene.UpdateScene();
            return true;
        }
        finally
        {
            _moduleData.IsOpen = _scene.IsOpen();
        }
    }

    public override void CloseScene()
    {
        if (IsInboxOpen)
        {
            _moduleData.IsClaimingReward = false;
            Broadcaster.Broadcast(new InboxClosedEvent());
            _moduleData.IsOpen = false;
        }
    }

    public void ExitInbox() => _flowFactory.Create<CloseInboxFlow>().Execute();

    public void OnClaimAllButtonPressed() => PerformClaimAll().Forget();

    public void Initialize(FlexWidget widget)
    {
        if (widget is BaseInboxClaimableWidget message)
        {
            message.AddClaimButtonPressedCallback(OnInboxWidgetClaimButtonPressed);
            message.SetCanClaimCheckerFunction(() => !_moduleData.IsClaimingReward);
            message.Expired += TellAmount;
        }
    }

    public void OnClaimBallerOpened() => Broadcaster.Broadcast(new InboxClaimBallerOpenedEvent());

    public void OnClaimBallerClosed() => Broadcaster.Broadcast(new InboxClaimBallerClosedEvent());

    protected override Task OnGameLoadedAndInitialised()
    {
        _flexibleFrameService.RegisterMapper(new InboxOpenWidgetMapper(_client.Time));
        _flexibleFrameService.RegisterMapper(new InboxWidgetMapper(_missionModule.MissionsDescriptionsLocalization, _client.Time));
        return Task.CompletedTask;
    }

    private void OnInboxWidgetClaimButtonPressed(
        BaseInboxClaimableWidget widget, string signature, string localPlacementId, Action<bool> onComplete)
    {
        if (!_moduleData.IsClaimingReward)
        {
            _moduleData.IsClaimingReward = true;
            ClaimInboxReward(widget, signature, localPlacementId, onComplete).Forget();
        }
    }

    private async Task ClaimInboxReward(
        BaseInboxClaimableWidget widget, string signature, string localPlacementId, Action<bool> onComplete)
    {
        var hasProgression = widget.Data!.GetFieldData<bool>("HasWageredBlaze") || widget.Data.GetFieldData<bool>("HasGuaranteedBlaze");
        var isClaimed = await _rewardsModule.ClaimRewards(new RewardsClaimSettings(signature)
        {
            LocalPlacementId = localPlacementId,
            OnComplete = hasProgression ? () => ShowRewardClaimBallerProgression(onComplete).Forget() : null,
        });
        if (!isClaimed)
        {
            _moduleData.IsClaimingReward = false;
            onComplete(false);
            return;
        }

        widget.OnClaimStarted();
        UpdateRoomComponents().Forget();
        if (!hasProgression)
        {
            widget.AddWidgetClosedCallback(OnWidgetClosed);
            onComplete(true);
        }
    }

    /// <summary>Shows how near the next athlete has come.</summary>
    private async Task ShowRewardClaimBallerProgression(Action<bool> onComplete)
    {
        await _client.Attempt(_ballerUnlockModule.ShowProgression);
        OnWidgetClosed();
        onComplete(true);
    }

    private void OnWidgetClosed()
    {
        _moduleData.IsClaimingReward = false;
        TellAmount();
    }

    private void TellAmount() => Broadcaster.Broadcast(new ClaimableWidgetClosedEvent(--_moduleData.AmountOfWidgetsInScreen));

    private async Task PerformClaimAll()
    {
        ServerResponse response;
        using (_inputLock.Take())
        {
            response = await _server.Send(new ServerRequest(new ClaimAllPrizesPayloadData()));
        }

        if (!response.IsSuccess || response.Data.Records is not { } records)
        {
            Broadcaster.Broadcast(new InboxClaimAllRewardsEvent());
            _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
            return;
        }

        // Shown here all together, and not one by one like other prizes.
        records.Remove("prizes", out var prizes);
        _records.SetRecords(records);
        UpdateRoomComponents().Forget();
        var packs = prizes?["packs"]?.Read<List<PackedReward>>() ?? [];
        var claimed = new InboxClaimAllRewardsEvent(packs, new TaskCompletionSource());
        Broadcaster.Broadcast(claimed);
        if (claimed.IsSuccess && _scene.IsAlive())
        {
            _moduleData.AmountOfWidgetsInScreen = 0;
            await _scene.WaitFor(claimed.ClaimSequenceCompletionSource.Task);
        }

        await _client.Attempt(_ballerUnlockModule.ShowProgression);

        // Currencies have been shown above; these have not.
        var unseen = packs.Where(pack => pack.Type is RewardType.SkillsPacks or RewardType.AthleteSkin or RewardType.Athlete);
        await _rewardsModule.ShowRewards([.. unseen], rewardOrigin: Origin);
    }

    /// <summary>Lets the balances show what has come.</summary>
    private async Task UpdateRoomComponents()
    {
        if (IsInboxOpen)
        {
            await FetchScene(InboxData.JsonName, inPassing: true);
        }
    }
}
