namespace Client.Server.Payloads;

public sealed class GetMatchSettingsPayloadData : PayloadData
{
    public override string MethodName => Methods.GetGpeSettings;
}

public sealed class InitMatchPayloadData : PayloadData
{
    public InitMatchPayloadData(string signature) => Parameters["sig"] = signature;

    public override string MethodName => Methods.InitMatch;
}

public sealed class InitPracticeMatchPayloadData : PayloadData
{
    public InitPracticeMatchPayloadData(string signature) => Parameters["sig"] = signature;

    public override string MethodName => Methods.InitPracticeMatch;
}

public sealed class GetActiveMatchPayloadData : PayloadData
{
    public GetActiveMatchPayloadData(string? playerId) => Parameters["pid"] = playerId;

    public override string MethodName => Methods.GetActiveMatch;
}

public sealed class CommitMatchEventsPayloadData : PayloadData
{
    public CommitMatchEventsPayloadData(string matchId, int sequence, IReadOnlyList<MatchEvent> events)
    {
        Events = events;
        Parameters["matchId"] = matchId;
        Parameters["sequence"] = sequence;
        Parameters["events"] = events;
    }

    public IReadOnlyList<MatchEvent> Events { get; }

    public override string MethodName => Methods.CommitMatchEvents;
}

public sealed class TerminateMatchPayloadData : PayloadData
{
    public TerminateMatchPayloadData(string matchId) => Parameters["matchId"] = matchId;

    public override string MethodName => Methods.TerminateMatch;
}

public sealed class GetMatchSummaryPayloadData : PayloadData
{
    public GetMatchSummaryPayloadData(string matchId) => Parameters["matchId"] = matchId;

    public override string MethodName => Methods.GetMatchSummary;
}
