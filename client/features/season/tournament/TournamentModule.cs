using Client.Core;
using Client.Core.Flows;
using Client.Core.Tools;
using Client.Features.Lobby;
using Client.Features.Lobby.Identity;
using Client.Features.Rewards.Shop;
using Client.Features.Summary;
using Client.Features.Tutorial;
using Client.Platform.Analytics;
using Client.Ui.Screens;
using Client.Ui.Toolkit;
using Client.Ui.Widgets.Components;
using Scene;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Season.Tournament;

[RegisteredAs<ITournamentModule>]
public sealed class TournamentModule(BaseClient client)
    : ServerScreenModule<TournamentData, ComponentDataRecord>(client), ITournamentModule, ITournamentModuleInternal, IShopVisitor
{
    private static readonly Color HighlightColor = Color.Parse("#FFEB04FF");

    private readonly LobbyData _lobbyData = client.GetRecord<LobbyData>();
    [Neighbour] private readonly ISceneController _sceneController = null!;
    [Neighbour] private readonly IFlowFactory _flowFactory = null!;
    [Neighbour] private readonly ITutorialModule _tutorialModule = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    private FlagComponentsDataSO _flags = null!;
    private GBTournamentUIRoot? _root;

    public IAnalyticsService AnalyticsService { get; } = client.Services.Get<IAnalyticsService>();

    public bool IsEligible { get; private set; }

    public async Task<bool> HandleTournamentSceneData() => Setup(await FetchScene(TournamentData.JsonName));

    public Task LoadScene() => OpenCup(isNew: false);

    public override void CloseScene()
    {
        var wasOpen = _root.IsAlive();
        base.CloseScene();
        if (wasOpen)
        {
            _sceneController.OnSceneClosed(TournamentData.JsonName);
        }
    }

    public void SetCloseFlow(TournamentSequenceCloseFlows closeFlow) =>
        _moduleData.ActiveCloseSceneFlow = _moduleData.TournamentCloseFlows[closeFlow];

    public void OpenShop(ShopAnchor room) => new ShowShopFlow(
        _client, new LeaveShopFlow(_client, "tournament", HandleTournamentSceneData, LoadScene), room, "tournament")
        .AddNext(CloseScene).Execute();

    public async Task ShowNextCup()
    {
        var last = _root;
        if (!Setup(await RefreshScene(TournamentData.JsonName))
            || _moduleData.TopBarData?.Countdown?.EndsAt <= _client.Time.GetUtcNow().UtcDateTime)
        {
            return;
        }

        // Whoever has left meanwhile is not brought back.
        if (last.IsOpen())
        {
            await OpenCup(isNew: true);
            last.Close();
        }
    }

    public TournamentModeData? GetModeData(TournamentModesEnum modeEnumName) => _moduleData.GetModeData(modeEnumName);

    public Task InstantiateScreenBackground(SceneObject parent, TournamentModesEnum mode) => InstantiatePicture("TournamentBG_", parent, mode);

    public Task InstantiateScreenIcon(SceneObject parent, TournamentModesEnum mode) => InstantiatePicture("TournamentIcon_", parent, mode);

    public void OnTournamentsButtonClicked(TournamentViewType viewType)
    {
        if (viewType == TournamentViewType.Milestones)
        {
            _tutorialModule.Trigger(TutorialEventTriggerCondition.TournamentsTogetherTabSelected);
        }
    }

    public void OnBackButtonClicked()
    {
        _tutorialModule.Trigger(TutorialEventTriggerCondition.TournamentsClosed);
        _moduleData.ActiveCloseSceneFlow?.Execute();
    }

    public void Play()
    {
        if (_summary.IsMatchSummaryOpen)
        {
            // Whoever cannot go on from there comes to the lobby.
            _summary.PlayAgain().Forget();
            CloseScene();
        }
        else
        {
            _lobby.PlaySelectedBet().Forget();
        }
    }

    public string GetFlag(LeaderboardEntry entry) => entry.IsPlayer == true
        ? _identity.HomeFlagSprite
        : _flags.GenerateRandomFlagSignature(new Random(entry.Nickname.Aggregate(0, (seed, letter) => unchecked((seed * 31) + letter))));

    protected override async Task OnGameLoadedAndInitialised()
    {
        var modes = await _assetService.NeedAsset<TournamentModesSO>(TournamentData.TournamentModesDataSOName);
        (_moduleData.TournamentModesData, _moduleData.NoTournamentModeData) = (modes.TournamentModes, modes.NoTournamentModeData);
        _moduleData.TournamentCloseFlows = new Dictionary<TournamentSequenceCloseFlows, SequenceFlow>
        {
            [TournamentSequenceCloseFlows.ToMatchSummaryScreen] = _flowFactory.Create<CloseTournamentToSummaryScreenFlow>(),
            [TournamentSequenceCloseFlows.ToLobby] = _flowFactory.Create<CloseTournamentToLobbyFlow>(),
        };
        _flags = await _assetService.NeedAsset<FlagComponentsDataSO>(FlagComponentsDataSO.AssetName);
    }

    private static bool PlayerIsEligible(Eligibility eligibility) =>
        eligibility.EligibilityPoints >= eligibility.Threshold || eligibility.Points >= eligibility.Threshold;

    /// <param name="isTold">Whether the server has just described the cup.</param>
    /// <returns>Whether there is one.</returns>
    private bool Setup(bool isTold)
    {
        if (isTold)
        {
            _moduleData.Setup();
        }

        return isTold && _moduleData.IsOn;
    }

    private async Task OpenCup(bool isNew)
    {
        var root = _root = await OpenScreen<GBTournamentUIRoot>(TournamentData.TournamentRootUiName);
        var (paytable, eligibility) = (_moduleData.PaytableData!, _moduleData.PaytableData!.Eligibility!);
        IsEligible = PlayerIsEligible(eligibility);
        var missing = eligibility.Threshold - eligibility.EligibilityPoints;
        var (title, subtitle) = IsEligible
            ? (TournamentData.EligibleTitleString, TournamentData.EligibleSubtitleString)
            : (StringExtensions.Format(TournamentData.NotEligibleTitleString, HighlightColor.ToHex(), missing),
                TournamentData.NotEligibleSubtitleString);
        var cup = new InitTournamentRootUIEvent(
            paytable.Paytable!.Mode,
            _moduleData.TopBarData?.Countdown?.EndsAt,
            _moduleData.MilestonesData,
            paytable,
            _moduleData.LeaderboardData,
            title,
            subtitle,
            _lobbyData.Bets.ElementAtOrDefault(_lobbyData.CurrentlySelectedBetIndex),
            isNew);
        Broadcaster.Broadcast(cup);
        Broadcaster.Broadcast(new PlayerTournamentEligibilityEvent(IsEligible));
        await root.WaitFor(cup.Source.Task);
    }

    /// <summary>The picture of that kind of cup, or of the usual one.</summary>
    private async Task InstantiatePicture(string kind, SceneObject parent, TournamentModesEnum mode)
    {
        var picture = await _assetService.LoadAsset<ViewTemplate>($"{kind}{mode}")
            ?? await _assetService.NeedAsset<ViewTemplate>($"{kind}{TournamentModesEnum.StreetKing}");
        _assetService.InstantiateAsset<RectTransform>(picture, parent).StretchToBounds();
    }
}
