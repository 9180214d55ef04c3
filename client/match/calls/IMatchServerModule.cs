using Client.Server.Payloads;

namespace Client.Match.Calls;

/// <summary>Other codes of the server pass through as their own number.</summary>
public enum StartMatchResult
{
    Fail = 0,
    Success = 1,
    NotEnoughEnergy = 3002,
}

public enum GetActiveMatchResult
{
    MatchInProgress = 0,
    NoActiveMatch = 1,
    Error = 2,
}

/// <summary>What client and server tell each other about a match. No call fails: its result says what came of it.</summary>
public interface IMatchServerModule
{
    /// <param name="signature">Of the bet that the player has chosen.</param>
    Task<StartMatchResult> InitMatch(string signature);

    Task<StartMatchResult> InitPracticeMatch(string signature);

    Task<GetActiveMatchResult> GetActiveMatch(string playerId);

    Task<bool> FinishMatch(string matchId);

    Task<bool> TerminateMatch(string matchId);

    Task<bool> SendEvent(string matchId, IReadOnlyList<MatchEvent> matchEvents);

    Task<bool> SendEvent(string matchId, MatchEvent matchEvent);
}
