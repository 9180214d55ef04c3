using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Bots;

/// <summary>Who should mark whom. The lower a score, the better the match.</summary>
public static class MatchUpCompare
{
    public const float GateFactor = 0.75f;
    public const float MinDefenseMatchUpDistance = 10;

    /// <summary>The nearest defender, but rather one who already stands between the opponent and the own goal.</summary>
    public static float MatchUpScore(TeamSyncBlackboard blackboard, AthleteData athlete, AthleteData target)
    {
        var gate = blackboard.Configs.Presets(athlete.Side).Areas[BoardAreas.Gate].Center;
        return (GateFactor * athlete.Cords.DistanceTo(gate)) + athlete.Cords.DistanceTo(target.Cords);
    }

    /// <summary>The outfield players of the asking side from the best match to the worst; none while that side has the ball.</summary>
    public static List<(string TeammateId, float Score)> MatchUpScoresTo(TeamSyncBlackboard blackboard, AthleteData target) =>
        blackboard.IsOffense ? [] : RankFor(blackboard, Outfield(blackboard, blackboard.Self.Side), target);

    /// <summary>Who should go for the opponent with the ball.</summary>
    public static List<(string TeammateId, float Score)> HolderMatchUp(TeamSyncBlackboard blackboard) =>
        blackboard.GetBallHolder() is { } holder && blackboard.IsOtherSide(holder.Side) ? MatchUpScoresTo(blackboard, holder) : [];

    /// <summary>
    /// The opponents within reach of the asking athlete, those first for whom it is the best match, each with the whole ranking.
    /// </summary>
    public static List<(string OpponentId, List<string> TeammateIds)> TeamDefenseMatchUpScores(TeamSyncBlackboard blackboard)
    {
        if (blackboard.Self.IsGoalie)
        {
            return [];
        }

        var teammates = Outfield(blackboard, blackboard.Self.Side);
        return
        [
            .. Outfield(blackboard, blackboard.Self.OtherSide)
                .Where(opponent => blackboard.Self.Cords.DistanceTo(opponent.Cords) < MinDefenseMatchUpDistance)
                .Select(opponent => (opponent.Id, Ranking: RankFor(blackboard, teammates, opponent).ConvertAll(r => r.TeammateId)))
                .OrderBy(entry => entry.Ranking.IndexOf(blackboard.SelfId)),
        ];
    }

    private static List<AthleteData> Outfield(TeamSyncBlackboard blackboard, AthleteTeamSide side)
    {
        var athletes = blackboard.Board.GetAthletes(side);
        athletes.RemoveAll(a => a.IsGoalie);
        return athletes;
    }

    private static List<(string TeammateId, float Score)> RankFor(
        TeamSyncBlackboard blackboard, List<AthleteData> teammates, AthleteData target) =>
        [.. teammates.Select(a => (a.Id, Score: MatchUpScore(blackboard, a, target))).OrderBy(m => m.Score)];
}
