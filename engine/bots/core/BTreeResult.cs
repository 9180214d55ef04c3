using System.Runtime.Serialization;
using Engine.Board.Events;
using Newtonsoft.Json;

namespace Engine.Bots.Core;

[JsonConverter(typeof(WireEnumConverter))]
public enum BTreeNodeState
{
    [EnumMember(Value = "running")] Running,
    [EnumMember(Value = "success")] Success,
    [EnumMember(Value = "failure")] Failure,
}

/// <summary>What one tick of a node came to: its value, the events raised on the way and a trace that reads from the root down.</summary>
public sealed class BTreeResult<TResult>
{
    internal BTreeResult(
        BTreeNodeState state, TResult? value, BTreeError? error, List<BTreeLogStep>? logs, List<AthleteBoardEvent>? events)
    {
        State = state;
        Value = value;
        Error = error;
        Logs = logs ?? [];
        Events = events ?? [];
    }

    public List<BTreeLogStep> Logs { get; set; }

    public List<AthleteBoardEvent> Events { get; }

    public BTreeNodeState State { get; set; }

    public TResult? Value { get; }

    public BTreeError? Error { get; }

    public BTreeResult<TResult> AddLogStep(BTreeLogStepType type, string msg)
    {
        Logs.Insert(0, new BTreeLogStep(type, msg));
        return this;
    }

    /// <summary>Puts earlier steps before these. The list is a new one: another result may share the old.</summary>
    public BTreeResult<TResult> AddPrevLogs(List<BTreeLogStep> logs)
    {
        Logs = [.. logs, .. Logs];
        return this;
    }

    public BTreeResult<TResult> AddPrevLog(BTreeLogStepType type, string msg) => AddPrevLog(new BTreeLogStep(type, msg));

    public BTreeResult<TResult> AddPrevLog(BTreeLogStep step) => AddPrevLogs([step]);

    public BTreeResult<TResult> AddEvent(AthleteBoardEvent boardEvent)
    {
        Events.Add(boardEvent);
        return this;
    }

    /// <summary>The same outcome in another state. Logs and events are shared with this result.</summary>
    public BTreeResult<TResult> ToState(BTreeNodeState state) => new(state, Value, Error, Logs, Events);
}

public static class BTreeResult
{
    public static BTreeResult<TResult> Success<TResult>(TResult value, BTreeNodeState state = BTreeNodeState.Success) =>
        new(state, value, error: null, logs: null, events: null);

    public static BTreeResult<TResult> Failure<TResult>(BTreeErrorCode code, string message, BTreeLogStepType? logStep = null) =>
        new(
            BTreeNodeState.Failure,
            value: default,
            new BTreeError(code, message),
            logStep is { } type ? [new BTreeLogStep(type, message)] : null,
            events: null);
}
