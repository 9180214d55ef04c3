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
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly IFlowFactory _flowFactory = null!;
    private GBInboxScene? _scene;
    private FlexWidget? _status;

    public bool IsInboxOpen => IsModuleEnabled && _moduleData.IsOpen;

    public override void OnInit() => _componentService.RegisterMapper(InboxData.JsonName, new InboxComponentParser());

    public async Task<bool> OpenInbox()
    {
        if (!IsModuleEnabled || _moduleData.IsOpen)
        {
            return false;
        }

        _moduleData.IsOpen = true;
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
            await CreateRoomWidgets(_scene);
            await ShowStatus();
            return true;
        }
        finally
        {
            _moduleData.IsOpen = _scene.IsOpen();
        }
    }

    public override void CloseScene()
    {
        _moduleData.IsClaimingReward = false;
        Broadcaster.Broadcast(new InboxClosedEvent());
        _moduleData.IsOpen = false;
    }

    public void ExitInbox() => _flowFactory.Create<CloseInboxFlow>().Execute();

    public void OnClaimAllButtonPressed() => ClaimAlone(PerformClaimAll).Forget();

    public void Initialize(FlexWidget widget)
    {
        if (widget is BaseInboxClaimableWidget message)
        {
            message.AddClaimButtonPressedCallback(OnInboxWidgetClaimButtonPressed);
            message.SetCanClaimCheckerFunction(() => !_moduleData.IsClaimingReward);
            message.Expired += () =>
            {
                OnWidgetClosed();
                UpdateRoomComponents().Forget();
            };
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

    private async Task CreateRoomWidgets(GBInboxScene scene)
    {
        _moduleData.AmountOfWidgetsInScreen = _moduleData.Messages.Count();
        var known = _moduleData.Messages.Where(
            message => _flexibleFrameService.Map(message) is { Asset: not InboxData.EmptySlotAsset });
        await LoadWidgets(scene.FlexPlaceholder, known);
        scene.UpdateScene();
    }

    /// <summary>Does nothing while something else is being claimed.</summary>
    private async Task ClaimAlone(Func<Task> claim)
    {
        if (_moduleData.IsClaimingReward)
        {
            return;
        }

        _moduleData.IsClaimingReward = true;
        try
        {
            await claim();
        }
        finally
        {
            _moduleData.IsClaimingReward = false;
        }
    }

    private void OnInboxWidgetClaimButtonPressed(
        BaseInboxClaimableWidget widget, string signature, string localPlacementId, Action<bool> onComplete) =>
        ClaimAlone(() => ClaimInboxReward(widget, signature, localPlacementId, onComplete)).Forget();

    private async Task ClaimInboxReward(
        BaseInboxClaimableWidget widget, string signature, string localPlacementId, Action<bool> onComplete)
    {
        var progression = Task.CompletedTask;
        var isClaimed = await _rewardsModule.ClaimRewards(new RewardsClaimSettings(signature)
        {
            LocalPlacementId = localPlacementId,
            OnComplete = () => progression = ShowRewardClaimBallerProgression(widget),
        });
        if (isClaimed && widget.IsAlive())
        {
            // The next one has its turn when this one has left, whoever takes it away.
            var (scene, gone) = (_scene!, new TaskCompletionSource());
            widget.AddWidgetClosedCallback(gone.LetGoOn);
            widget.OnClaimStarted();
            UpdateRoomComponents().Forget();
            await scene.WaitFor(gone.Task);
            await progression;
            if (scene.IsAlive())
            {
                OnWidgetClosed();
            }
        }

        onComplete(isClaimed);
    }

    /// <summary>How near the next athlete has come, if that was in it.</summary>
    private Task ShowRewardClaimBallerProgression(BaseInboxClaimableWidget widget) =>
        widget.Data!.GetFieldData<bool>("HasGuaranteedBlaze") ? _client.Attempt(_ballerUnlockModule.ShowProgression) : Task.CompletedTask;

    private void OnWidgetClosed() => Broadcaster.Broadcast(new ClaimableWidgetClosedEvent(--_moduleData.AmountOfWidgetsInScreen));

    private async Task PerformClaimAll()
    {
        var response = await _inputLock.During(() => _server.Send(new ServerRequest(new ClaimAllPrizesPayloadData())));
        if (!response.IsSuccess || response.Data.Records is not { } records)
        {
            _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
            Broadcaster.Broadcast(new InboxClaimAllRewardsEvent());
            return;
        }

        // Shown here all together, and not one by one like other prizes.
        records.Remove("prizes", out var prizes);
        _records.SetRecords(records);
        UpdateRoomComponents().Forget();
        var packs = prizes?["packs"]?.Read<List<PackedReward>>() ?? [];
        var claimed = new InboxClaimAllRewardsEvent(packs, new TaskCompletionSource());
        _moduleData.AmountOfWidgetsInScreen = 0;
        Broadcaster.Broadcast(claimed);
        if (claimed.IsSuccess && _scene.IsAlive())
        {
            await _scene.WaitFor(claimed.ClaimSequenceCompletionSource.Task);
        }

        await _client.Attempt(_ballerUnlockModule.ShowProgression);

        // Nobody has been told of new clothes yet.
        var unseen = packs.Where(pack => pack.Type is RewardType.SkillsPacks or RewardType.AthleteSkin);
        if (await _rewardsModule.ShowRewards([.. unseen], rewardOrigin: Origin))
        {
            // A pack also leads to where stars are spent.
            await UpdateRoomComponents();
        }
    }

    /// <summary>Asks the server what still waits.</summary>
    private async Task UpdateRoomComponents()
    {
        if (IsInboxOpen && await RefreshScene(InboxData.JsonName))
        {
            await ShowStatus();
        }
    }

    private async Task ShowStatus()
    {
        if (!_scene.IsAlive() || _moduleData.Status is not { } status)
        {
            return;
        }

        if (_status.IsAlive())
        {
            _status.Populate(_flexibleFrameService.Map(status)!);
        }
        else
        {
            _status = await _flexibleFrameService.LoadWidget(_scene.StatusPlaceholder, status, stretchToPlaceholder: false);
        }
    }
}
