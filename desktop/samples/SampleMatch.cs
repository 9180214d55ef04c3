using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Features.Summary;
using Client.Match;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Setup;
using Client.Server.Payloads;
using Client.Start;

namespace Sixaside.Samples;

/// <summary>A match of which only the end is of interest, for the screens that follow one.</summary>
public static class SampleMatch
{
    /// <summary>Goes from the lobby to what the player sees after a match with that score.</summary>
    public static async Task End(GameClient client, int homeGoals, int awayGoals)
    {
        var (server, match) = (client.Modules.Get<IMatchServerModule>(), client.Modules.Get<IMatchModule>());
        var summary = client.Modules.Get<IMatchSummaryModule>();
        var listener = (IMatchStateController)summary;
        await listener.OnMatchStateChanged(MatchState.MatchInit);
        var lobby = client.GetRecord<LobbyData>();

        // Practice is offered when there is no energy for anything else.
        var bet = lobby.Bets.FirstOrDefault(offer => offer.Type == BetType.PracticeMatch) ?? new BetChoice(lobby).Selected;
        var signature = bet.Cta[0].Signiature;
        var isPractice = bet.Type == BetType.PracticeMatch;
        if (await (isPractice ? server.InitPracticeMatch(signature) : server.InitMatch(signature)) != StartMatchResult.Success)
        {
            // There is no server, and no match without one.
            return;
        }

        await client.Modules.Get<IEngineHandler>().InitAsMatch();
        await match.InitMatch();
        foreach (var side in Enumerable.Repeat(TeamSide.Home, homeGoals).Concat(Enumerable.Repeat(TeamSide.Away, awayGoals)))
        {
            match.ReportGoal(side);
            await server.SendEvent(match.MatchId, [new KickEvent(side), new ScoreGoalEvent(side)]);
        }

        await summary.PrepareMatchSummary();
        client.Modules.Get<ILobbyModule>().CloseLobby();
        await listener.OnMatchStateChanged(MatchState.MatchCompleted);
        await TaskUtils.WaitUntil(
            () => client.World.All<GBMatchSummaryScreen>().Any(screen => screen.SceneObject.Find("playAgainButton")!.IsActiveInHierarchy),
            client.Time);
    }
}
