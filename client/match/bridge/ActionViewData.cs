using Client.Core.Tools;
using Engine.Board;

namespace Client.Match.Bridge;

public enum ExecuteActionOutcome
{
    None = 0,
    Success = 1,
    Failed = 2,
    Deflected = 3,
    Catch = 4,
    Block = 5,
    OutOfReach = 6,
    Miss = 7,
    KeepBall = 8,
    Crossbar = 9,
    OutOfField = 10,
}

/// <summary>What an athlete on the pitch is to do, or has done. Each is an individual: two of the same content are two actions.</summary>
public class ActionViewData
{
    private Guid _guid;

    public ActionViewData(string? athleteId) => AthleteID = athleteId!;

    public ActionViewData(
        ActionState state,
        string athleteId,
        Vector2Int to,
        Vector2Int from,
        AthleteAction? action,
        float range,
        ExecuteActionOutcome outcome = ExecuteActionOutcome.None,
        string? rivalId = null)
    {
        State = state;
        AthleteID = athleteId;
        To = to;
        From = from;
        GPEAction = action;
        Range = range;
        OutcomeType = outcome;
        RivalId = rivalId;
    }

    public ActionState State { get; init; }

    public string AthleteID { get; }

    public Vector2Int To { get; }

    public Vector2Int From { get; }

    public AthleteAction? GPEAction { get; }

    public ExecuteActionOutcome OutcomeType { get; internal init; }

    /// <summary>The opponent who contests it, if there is one.</summary>
    public string? RivalId { get; }

    /// <summary>How far the action reaches, in units of the world.</summary>
    public float Range { get; }

    /// <summary>Other athletes' answers name the action by it.</summary>
    public Guid Guid
    {
        // Made when it is first asked for: most of the data that athletes look at in a step never gets that far.
        get => _guid == Guid.Empty ? _guid = Guid.NewGuid() : _guid;
        protected init => _guid = value;
    }

    public override string ToString() => GPEAction is null
        ? $"{State} {AthleteID} {From} {To}"
        : $"{State}:{GPEAction.Id} {AthleteID} {From} {To}";
}

/// <summary>What came of an action: the action itself, and what others are to do because of it.</summary>
public sealed record ExecuteActionResult(ActionViewData ViewData, IReadOnlyList<ActionViewData> ResponseActions)
{
    public static readonly ExecuteActionResult Failed = new(new ActionViewData(null) { OutcomeType = ExecuteActionOutcome.Failed }, []);
}

/// <summary>How many tiles an action reaches, from and to.</summary>
public sealed record ActionRangeData(int Min, int Max);
