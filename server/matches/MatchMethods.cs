using Server.Players;
using Server.Rpc;
using Server.Tables;

namespace Server.Matches;

/// <summary>A match from the chosen bet to its last event.</summary>
public sealed class MatchMethods(GameTables tables, BoardMaker boards)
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
        return BoardOf(match);
    }

    public Answer Commit(PlayerCall call)
    {
        var (id, report) = (call.Parameters.Text("matchId"), call.Parameters.Number("sequence"));
        var events = call.Parameters.Objects("events").Select(e => (Type: e.Text("type"), IsHome: e.Has("team") && e.Text("team") == "home")).ToList();

        // A report may come late or twice: that is no reason to disturb a match.
        if (call.Player.Match is not { } match || match.Board.Id != id || !match.HeardReports.Add(report))
        {
            return new Answer();
        }

        foreach (var (type, isHome) in events)
        {
            switch (type)
            {
                case "goal_scored" when isHome:
                    match.HomeGoals++;
                    break;
                case "goal_scored":
                    match.AwayGoals++;
                    break;
                case "shot_on_goal" when isHome:
                    match.HomeShots++;
                    break;
                case "match_finished":
                    call.Player.MatchesPlayed++;
                    call.Player.Match = null;
                    break;
            }
        }

        return new Answer();
    }

    public Answer Terminate(PlayerCall call)
    {
        if (call.Player.Match?.Board.Id == call.Parameters.Text("matchId"))
        {
            call.Player.MatchesPlayed++;
            call.Player.Match = null;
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
        var bet = tables.Economy.Bets.FirstOrDefault(bet => BetSignature(bet) == call.Parameters.Text("sig") && bet.IsPractice == isPractice)
            ?? throw RpcException.OutdatedSignature();
        call.Player.Wallet.PayEnergy(bet.Energy, freeFirst: bet.Multiplier == 1);
        call.Player.Match = boards.Make(call.Player, bet);
        return BoardOf(call.Player.Match);
    }

    private static string BetSignature(Bet bet) => $"bet:{bet.Id}";
}
