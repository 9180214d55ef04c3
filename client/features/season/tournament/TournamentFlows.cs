using Client.Core;
using Client.Features.Lobby;
using Client.Features.Summary;
using Client.Ui.Screens;
using Client.Ui.Screens.Back;

namespace Client.Features.Season.Tournament;

public sealed class OpenTournamentFromLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly ITournamentModule _tournament = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ILobbyBackButtonModule _backButton = null!;

    public OpenTournamentFromLobbyFlow(BaseClient client)
        : base(client, "lobby", "tournament")
    {
        AddFallback(new CloseTournamentToLobbyFlow(client));
        AddNeeded(async () =>
        {
            var isThere = await _tournament.HandleTournamentSceneData();
            _tournament.SetCloseFlow(TournamentSequenceCloseFlows.ToLobby);
            return isThere;
        });
        AddNext(_lobby.CloseLobby);
        AddNext(_backButton.HideButton);
        AddNext(_tournament.LoadScene);
    }

    protected override string Failure => "Failed to handle tournament scene data";
}

/// <summary>The screen after the match waits behind the cup.</summary>
public sealed class OpenTournamentFromMatchSummaryFlow : ScreenFlow
{
    [Neighbour] private readonly ITournamentModule _tournament = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;

    public OpenTournamentFromMatchSummaryFlow(BaseClient client)
        : base(client, "match_summary", "tournament")
    {
        AddFallback(new CloseTournamentToSummaryScreenFlow(client));
        AddNext(() => _tournament.SetCloseFlow(TournamentSequenceCloseFlows.ToMatchSummaryScreen));
        AddNeeded(_tournament.HandleTournamentSceneData);
        AddNext(_tournament.LoadScene);
        AddNext(() => _summary.SetSceneVisibility(isVisible: false));
    }

    protected override string Failure => "Failed to handle tournament scene data";
}

public sealed class CloseTournamentToLobbyFlow(BaseClient client)
    : ToLobbyFlow<ITournamentModule>(client, "tournament", tournament => tournament.CloseScene());

public sealed class CloseTournamentToSummaryScreenFlow : ScreenFlow
{
    [Neighbour] private readonly ITournamentModule _tournament = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;

    public CloseTournamentToSummaryScreenFlow(BaseClient client)
        : base(client, "tournament", "match_summary")
    {
        AddNext(() => _summary.SetSceneVisibility(isVisible: true));
        AddNext(_tournament.CloseScene);
    }
}
