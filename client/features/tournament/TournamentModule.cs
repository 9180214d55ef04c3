using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Identity;
using Client.Features.Lobby;
using Client.Features.Shop;
using Client.Features.Summary;
using Client.Features.Tutorial;
using Client.Ui.Loading;
using Client.Ui.Screens;
using Scene.Objects;

namespace Client.Features.Tournament;

[RegisteredAs<ITournamentModule>]
public sealed class TournamentModule(BaseClient client)
    : ServerScreenModule<TournamentData, TournamentComponentsData>(client), ITournamentModule, ITournamentModuleInternal,
    IMatchStateController, ILoadingScreenController, IShopVisitor
{
    private readonly LobbyData _lobbyData = client.GetRecord<LobbyData>();
    private readonly TournamentComponentsData _components = client.GetRecord<TournamentComponentsData>();
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ISceneController _scenes = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    [Neighbour] private readonly ITutorialModule _tutorial = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    private FlagComponentsData _flags = null!;
    private GBTournamentUIRoot? _root;
    private TournamentSequenceCloseFlows _closeFlow = TournamentSequenceCloseFlows.ToLobby;

    public override void OnInit() => _componentService.RegisterMapper(TournamentData.JsonName, new TournamentComponentParser());

    public async Task<bool> HandleTournamentSceneData() => await FetchScene(TournamentData.JsonName) && _moduleData.IsOn;

    public Task LoadScene() => OpenCup();

    public override void CloseScene()
    {
        var wasOpen = _root.IsAlive();
        base.CloseScene();
        if (wasOpen)
        {
            _scenes.OnSceneClosed(TournamentData.JsonName);
        }
    }

    public void SetCloseFlow(TournamentSequenceCloseFlows closeFlow) => _closeFlow = closeFlow;

    public void OpenShop(ShopAnchor room) => new ShowShopFlow(
        _client, "tournament", room, leave: CloseScene, comeBack: () => this.Open(_closeFlow)).Execute();

    public async Task ShowNextCup()
    {
        var last = _root;
        if (!await RefreshScene(TournamentData.JsonName)
            || !_moduleData.IsOn
            || _components.GetComponentData<TopBarPayload>()?.Countdown?.EndsAt <= _client.Time.GetUtcNow().UtcDateTime)
        {
            return;
        }

        // Whoever has left meanwhile is not brought back.
        if (last.IsOpen() && await OpenCup() is { } next)
        {
            last.Close();
            next.TellNews();
        }
    }

    public void OnTournamentsButtonClicked(TournamentViewType page)
    {
        if (page == TournamentViewType.Milestones)
        {
            _tutorial.Trigger(TutorialEventTriggerCondition.TournamentsTogetherTabSelected);
        }
    }

    public void OnBackButtonClicked()
    {
        _tutorial.Trigger(TutorialEventTriggerCondition.TournamentsClosed);
        if (_closeFlow == TournamentSequenceCloseFlows.ToMatchSummaryScreen)
        {
            _flows.Create<CloseTournamentToSummaryScreenFlow>().Execute();
        }
        else
        {
            _flows.Create<CloseTournamentToLobbyFlow>().Execute();
        }
    }

    public void Play() => (_summary.IsMatchSummaryOpen ? _summary.PlayAgain() : _lobby.PlaySelectedBet()).Forget();

    public string GetFlag(LeaderboardEntry entry) => entry.IsPlayer == true
        ? _identity.HomeFlagSprite
        : _flags.GenerateRandomFlagSignature(new Random(entry.Nickname.Aggregate(0, (seed, letter) => unchecked((seed * 31) + letter))));

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchInit)
        {
            CloseScene();
        }

        return Task.CompletedTask;
    }

    /// <summary>Now somebody can see the table roll.</summary>
    public void OnLoadingScreenClosed()
    {
        if (_root.IsAlive())
        {
            _root.Leaderboard.ScrollToPlayer();
        }
    }

    protected override async Task OnGameLoadedAndInitialised() =>
        _flags = await _assetService.NeedAsset<FlagComponentsData>(FlagComponentsData.AssetName);

    /// <returns>None when it was closed before all was on it.</returns>
    private async Task<GBTournamentUIRoot?> OpenCup()
    {
        var standings = _moduleData.LeaderboardData;
        var root = _root = await OpenScreen<GBTournamentUIRoot>(TournamentData.RootName);
        root.Show(_moduleData.PaytableData!, standings, _lobbyData.Bets.ElementAtOrDefault(_lobbyData.CurrentlySelectedBetIndex));
        if (_moduleData.MilestonesData is { Milestones: { Steps.Count: > 0 } milestones })
        {
            root.Milestones.Setup(milestones);
        }

        foreach (var entry in standings.Leaderboard)
        {
            await TakeTurn();
            if (!root.IsAlive())
            {
                return null;
            }

            root.Leaderboard.Add(entry, standings);
        }

        return root;
    }
}
