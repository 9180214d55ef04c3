using Client.Core;
using Client.Core.Flows;
using Client.Core.Tools;
using Client.Features.Lobby;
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
    : ServerScreenModule<TournamentData, ComponentDataRecord>(client), ITournamentModule, ITournamentModuleInternal
{
    private static readonly Color HighlightColor = Color.Parse("#FFEB04FF");

    [Neighbour] private readonly ISceneController _sceneController = null!;
    [Neighbour] private readonly IFlowFactory _flowFactory = null!;
    [Neighbour] private readonly ITutorialModule _tutorialModule = null!;
    [Neighbour] private readonly IAnalyticsService _analyticsService = null!;

    public IAnalyticsService AnalyticsService => _analyticsService;

    public bool IsEligible { get; private set; }

    public async Task<bool> HandleTournamentSceneData()
    {
        var isTold = await FetchScene(TournamentData.JsonName);
        if (isTold)
        {
            _moduleData.Setup();
        }

        return isTold && _moduleData.IsOn;
    }

    public async Task LoadScene()
    {
        var (paytable, eligibility) = (_moduleData.PaytableData, _moduleData.PaytableData.Eligibility!);
        IsEligible = PlayerIsEligible(eligibility);
        var missing = eligibility.Threshold - eligibility.EligibilityPoints;
        var (title, subtitle) = IsEligible
            ? (TournamentData.EligibleTitleString, TournamentData.EligibleSubtitleString)
            : (StringExtensions.Format(TournamentData.NotEligibleTitleString, HighlightColor.ToHex(), missing),
                TournamentData.NotEligibleSubtitleString);
        var isShown = Task.CompletedTask;
        using var input = _inputLock.Take();
        await PrepareScreen<GBTournamentUIRoot>(TournamentData.TournamentRootUiName, root => isShown = ShowOn(
            root,
            seen => new InitTournamentRootUIEvent(
                paytable.Paytable!.Mode,
                _moduleData.MilestonesData,
                _moduleData.TopBarData?.Countdown?.EndsAt,
                paytable,
                _moduleData.LeaderboardData,
                title,
                subtitle,
                seen)));
        Broadcaster.Broadcast(new PlayerTournamentEligibilityEvent(IsEligible));
        await isShown;
    }

    public override void CloseScene()
    {
        base.CloseScene();
        _sceneController.OnSceneClosed(TournamentData.JsonName);
    }

    public void SetCloseFlow(TournamentSequenceCloseFlows closeFlow) =>
        _moduleData.ActiveCloseSceneFlow = _moduleData.TournamentCloseFlows[closeFlow];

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

    protected override async Task OnGameLoadedAndInitialised()
    {
        var modes = await _assetService.NeedAsset<TournamentModesSO>(TournamentData.TournamentModesDataSOName);
        (_moduleData.TournamentModesData, _moduleData.NoTournamentModeData) = (modes.TournamentModes, modes.NoTournamentModeData);
        _moduleData.TournamentCloseFlows = new Dictionary<TournamentSequenceCloseFlows, SequenceFlow>
        {
            [TournamentSequenceCloseFlows.ToMatchSummaryScreen] = _flowFactory.Create<CloseTournamentToSummaryScreenFlow>(),
            [TournamentSequenceCloseFlows.ToLobby] = _flowFactory.Create<CloseTournamentToLobbyFlow>(),
        };
    }

    private static bool PlayerIsEligible(Eligibility eligibility) =>
        eligibility.EligibilityPoints >= eligibility.Threshold || eligibility.Points >= eligibility.Threshold;

    /// <summary>The picture of that kind of cup, or of the usual one.</summary>
    private async Task InstantiatePicture(string kind, SceneObject parent, TournamentModesEnum mode)
    {
        var picture = await _assetService.LoadAsset<ViewTemplate>($"{kind}{mode}")
            ?? await _assetService.NeedAsset<ViewTemplate>($"{kind}{TournamentModesEnum.StreetKing}");
        _assetService.InstantiateAsset<RectTransform>(picture, parent).StretchToBounds();
    }
}
