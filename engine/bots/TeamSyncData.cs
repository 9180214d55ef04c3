using Engine.Board;

namespace Engine.Bots;

/// <summary>Who of a side marks whom. All its bots share the one record.</summary>
public sealed class TeamSyncData(AthleteTeamSide side)
{
    public AthleteTeamSide Side { get; } = side;

    /// <summary>From the marking teammate to the marked opponent. A new mark takes the place of the one dropped last.</summary>
    public Dictionary<string, string> MatchUps { get; } = [];

    public void UpdateMatchUp(string teammateId, string opponentId) => MatchUps[teammateId] = opponentId;

    public void RemoveMatchUp(string teammateId) => MatchUps.Remove(teammateId);

    /// <summary>Drops the first mark on this opponent.</summary>
    public void RemoveGuardedMatchUp(string opponentId)
    {
        foreach (var (teammateId, guardedId) in MatchUps)
        {
            if (guardedId == opponentId)
            {
                MatchUps.Remove(teammateId);
                return;
            }
        }
    }

    /// <summary>The marked opponents; one who is marked twice stands there twice.</summary>
    public List<string> GuardedOpponents() => [.. MatchUps.Values];

    /// <summary>The opponent whom this teammate marks, if any.</summary>
    public string? IsGuarded(string targetId) => MatchUps.GetValueOrDefault(targetId);
}
