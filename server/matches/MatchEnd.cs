using Server.Missions;
using Server.Players;
using Server.Ranks;
using Server.Tables;
using Server.Tournaments;

namespace Server.Matches;

/// <summary>Turns what the client reports of a match into missions, points and rewards.</summary>
public sealed class MatchEnd(GameTables tables, MissionProgress missions, Ladder ladder, TournamentRules tournaments)
{
    public void Count(Player player, RunningMatch match, int shots, int goals) =>
        Count(player, match, new MissionFacts { Shots = shots, Goals = goals, GoalsInMatch = match.HomeGoals });

    public void Finish(Player player, RunningMatch match, DateTime now)
    {
        var bet = tables.Economy.Bet(match.BetId);
        var before = player.Standing with { };
        var lead = match.HomeGoals - match.AwayGoals;
        var points = ladder.PointsFor(bet, match.HomeGoals, lead);
        var facts = new MissionFacts { IsFinished = true, Lead = lead, IsCleanSheet = match.AwayGoals == 0, LeaguePoints = points };
        Count(player, match, facts);
        var tournament = tournaments.Count(player, bet.Multiplier, match.HomeGoals, lead, now);
        player.Season!.Points += points;
        var grant = ladder.Add(player, points, now);
        player.Match = null;
        player.MatchesPlayed++;
        player.HearLesson(tables.Lessons, LessonPlace.Summary);
        player.LastMatch = new FinishedMatch(
            match.Board.Id,
            match.BetId,
            match.HomeGoals,
            match.AwayGoals,
            before,
            player.Standing with { },
            [.. match.MissionsAtStart.Select(start => start with { To = player.Missions[start.Track].Done(start.Mission) })],
            tournament,
            grant.Packs,
            grant.Unlocks);
    }

    /// <summary>Where each track stands when a match begins.</summary>
    public IEnumerable<MissionStep> MissionsNow(Player player) => missions.InProgress(player)
        .Select(at => new MissionStep(at.Track.Id, at.Round.Number, at.Index, at.Done, at.Done));

    private void Count(Player player, RunningMatch match, MissionFacts facts)
    {
        // Practice is free, so it may not pay.
        if (tables.Economy.Bet(match.BetId) is { IsPractice: false } bet)
        {
            missions.Count(player, facts, bet.Multiplier);
        }
    }
}
