/*
 * Describes the event invokers of a node, each a list of action ids plus the kind of range event.
 * BTreeEventInvokersConvertor creates them, and BTreeMapper.ParseInvoker chooses the running
 * invoker by their class.
 */
using System.Runtime.Serialization;
using Newtonsoft.Json;

namespace Engine.Bots.Parser;

[JsonConverter(typeof(WireEnumConverter))]
public enum EventInvokeType
{
    [EnumMember(Value = "in-range")] InRange,
    [EnumMember(Value = "out-of-range")] OutOfRange,
}

[JsonConverter(typeof(BTreeEventInvokersConvertor))]
public abstract class BTreeEventInvokeData(EventInvokeType type)
{
    [JsonProperty("type")] public EventInvokeType Type { get; } = type;
}

/// <summary>Tells the client which of these actions the athlete has at hand.</summary>
public abstract class ActionEventInvokeData(EventInvokeType type, IReadOnlyList<string> actionIds) : BTreeEventInvokeData(type)
{
    /// <summary>
    /// Ids stay plain strings here; nothing in the reading step compares them with known actions.
    /// </summary>
    [JsonProperty("actions")] public IReadOnlyList<string> ActionIds { get; } = actionIds;
}

public sealed class InRangeEventInvokeData(IReadOnlyList<string> actionIds)
    : ActionEventInvokeData(EventInvokeType.InRange, actionIds);

public sealed class OutOfRangeEventInvokeData(IReadOnlyList<string> actionIds)
    : ActionEventInvokeData(EventInvokeType.OutOfRange, actionIds);
