using Server.Lobby;
using Server.Missions;
using Server.Players;
using Server.Rpc;
using Server.Shop;
using Server.Tables;

namespace Server.Matches;

/// <summary>A match from the chosen bet to its last event.</summary>
public sealed class MatchMethods(GameTables tables, BoardMaker boards, MatchEnd end, MissionCards missionCards, Offers offers)
{
    public Answer Create(PlayerCall call) => Create(call, isPractice: false);

    public Answer CreatePractice(PlayerCall call) => Create(call, isPractice: true);

    public Answer GetActive(PlayerCall call)
    {
        if (call.Player.Match is not { } match)
        {
            return new Answer();
        }

        // The client counts its reports from 1 again.
        match.HeardReports.Clear();
        var answer = BoardOf(match);
        answer["missions"] = missionCards.AtKickOff(call.Player, call.Now);
        return answer;
    }

    public Answer Commit(PlayerCall call)
    {
        var (player, id, report) = (call.Player, call.Parameters.Text("matchId"), call.Parameters.Number("sequence"));
        var events = call.Parameters.Objects("events")
            .Select(e => (Type: e.Text("type"), IsHome: e.Has("team") && e.Text("team") == "home"))
            .ToList();

        // A report may come late or twice: that is no reason to disturb a match.
        if (player.Match is not { } match || match.Board.Id != id || !match.HeardReports.Add(report))
        {
            return new Answer();
        }

        var shots = events.Count(e => e is { Type: "shot_on_goal", IsHome: true });
        var goals = events.Count(e => e is { Type: "goal_scored", IsHome: true });
        match.HomeGoals += goals;
        match.AwayGoals += events.Count(e => e is { Type: "goal_scored", IsHome: false });
        var before = end.MissionsNow(player, call.Now).ToList();
        end.Count(player, match, shots, goals, call.Now);
        if (match.Board.MatchCount == 1 && events.Exists(e => e.Type == "tutorial_match_finished"))
        {
            // After the lesson the first real match is ready, without the lobby in between.
            player.MatchesPlayed++;
            Start(player, tables.Economy.Bets.First(bet => !bet.IsPractice), call.Now);
            return new Answer();
        }

        if (events.Exists(e => e.Type == "match_finished"))
        {
            end.Finish(player, match, call.Now);
            return new Answer();
        }

        return missionCards.InMatch(player, before, call.Now);
    }

    public Answer Terminate(PlayerCall call)
    {
        if (call.Player.Match?.Board.Id == call.Parameters.Text("matchId"))
        {
            call.Player.Match = null;
            call.Player.MatchesPlayed++;
        }

        return new Answer();
    }

    private static Answer BoardOf(RunningMatch match) => new()
    {
        ["match2"] = match.Board with { Score = new BoardScore(match.HomeGoals, match.AwayGoals) },
        ["teams"] = match.Teams,
    };

    private Answer Create(PlayerCall call, bool isPractice)
    {
        var player = call.Player;
        var bet = Bets.Find(call.Parameters.Text("sig"), player, tables.Economy);
        if (bet == null || bet.IsPractice != isPractice)
        {
            throw RpcException.OutdatedSignature();
        }

        if (!player.Wallet.TryPayEnergy(bet.Energy, freeFirst: bet.Multiplier == 1))
        {
            // A success without a board means too little energy, and unlike an error it can bring an offer.
            return new Answer { IsDone = false, ["offers"] = offers.OutOfEnergy(call.Now) };
        }

        var answer = BoardOf(Start(player, bet, call.Now));
        answer["missions"] = missionCards.AtKickOff(player, call.Now);
        answer["playerInventory"] = player.Wallet.ToInventory();
        return answer;
    }

    private RunningMatch Start(Player player, Bet bet, DateTime now)
    {
        player.Match = boards.Make(player, bet);
        player.Match.MissionsAtStart = [.. end.MissionsNow(player, now)];
        return player.Match;
    }
}
