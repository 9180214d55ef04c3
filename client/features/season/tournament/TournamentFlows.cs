using Client.Core;
using Client.Features.Lobby;
using Client.Features.Summary;
using Client.Ui.Screens;

namespace Client.Features.Season.Tournament;

public sealed class OpenTournamentFromLobbyFlow(BaseClient client) : FromLobbyFlow(
    client, "tournament", () => client.Modules.Get<ITournamentModule>().OpenFrom(TournamentSequenceCloseFlows.ToLobby));

public sealed class CloseTournamentToLobbyFlow(BaseClient client)
    : ToLobbyFlow(client, "tournament", client.Modules.Get<ITournamentModule>().CloseScene);

/// <summary>The screen after the match waits behind the cup.</summary>
public sealed class OpenTournamentFromMatchSummaryFlow(BaseClient client) : ScreenFlow(
    client,
    "match_summary",
    "tournament",
    open: () => client.Modules.Get<ITournamentModule>().OpenFrom(TournamentSequenceCloseFlows.ToMatchSummaryScreen),
    close: () => client.Modules.Get<IMatchSummaryModule>().SetSceneVisibility(isVisible: false));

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

internal static class TournamentWays
{
    /// <summary>Answers whether there is a cup to be seen. Its way out leads back to where the player is.</summary>
    public static async Task<bool> OpenFrom(this ITournamentModule tournament, TournamentSequenceCloseFlows wayBack)
    {
        tournament.SetCloseFlow(wayBack);
        if (!await tournament.HandleTournamentSceneData())
        {
            return false;
        }

        await tournament.LoadScene();
        return true;
    }
}
