using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Athletes;
using Client.Features.Identity;
using Client.Features.Lobby;
using Client.Features.Summary;
using Client.Ui.Screens;

namespace Client.Features.Tournament;

[RegisteredAs<ITournamentModule>]
public sealed class TournamentModule(BaseClient client)
    : ServerScreenModule<TournamentData, TournamentComponentsData>(client), ITournamentModule, ITournamentModuleInternal, IMatchStateController
{
    private readonly LobbyData _lobbyData = client.GetRecord<LobbyData>();
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    private FlagComponentsData _flags = null!;

    public override void OnInit() => _componentService.RegisterMapper(TournamentData.JsonName, new TournamentComponentParser());

    public async Task<bool> LoadScene()
    {
        if (!await FetchScene(TournamentData.JsonName)
            || _moduleData is not { PaytableData: { } paytable, LeaderboardData: { } standings, MilestonesData: { } milestones })
        {
            return false;
        }

        var root = await OpenScreen<GBTournamentUIRoot>(TournamentData.RootName);
        root.Show(paytable, _lobbyData.Bets.ElementAtOrDefault(_lobbyData.CurrentlySelectedBetIndex));
        root.Milestones.Setup(milestones.Milestones);
        foreach (var entry in standings.Leaderboard)
        {
            await TakeTurn();
            root.Leaderboard.Add(entry, standings);
        }

        root.Leaderboard.ScrollToPlayer();
        return true;
    }

    public void OnBackButtonClicked()
    {
        if (_summary.IsMatchSummaryOpen)
        {
            _flows.Create<CloseTournamentToSummaryScreenFlow>().Execute();
        }
        else
        {
            _flows.Create<CloseTournamentToLobbyFlow>().Execute();
        }
    }

    public void Play() => (_summary.IsMatchSummaryOpen ? _summary.PlayAgain() : ((ILobbyModuleInternal)_lobby).PlaySelectedBet()).Forget();

    public string GetFlag(LeaderboardEntry entry) => entry.IsPlayer == true
        ? _identity.HomeFlagSprite
        : _flags.GenerateRandomFlagSignature(new Random(entry.Nickname.Aggregate(0, (seed, letter) => unchecked((seed * 31) + letter))));

    public Task ShowStar(int viewId) => _athletes.GetStrongestOwnedAthlete() is { } star
        ? _renderer.RequestRenderedAthlete(star.Pid, viewId, ScreensWithAthletes.None)
        : Task.CompletedTask;

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchInit)
        {
            CloseScene();
        }

        return Task.CompletedTask;
    }

    protected override async Task OnGameLoadedAndInitialised() =>
        _flags = (await _assetService.LoadAsset<FlagComponentsData>(FlagComponentsData.AssetName))!;
}
