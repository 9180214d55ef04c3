using Newtonsoft.Json;

namespace Engine.Bots.Core;

[JsonConverter(typeof(WireEnumConverter))]
public enum BTreeLogStepType
{
    Condition,
    EventInvoke,
    Selector,
    Context,
    Task,
}

/// <summary>One line of the trace that tells how a tree came to its decision.</summary>
public sealed class BTreeLogStep(BTreeLogStepType type, string msg)
{
    public BTreeLogStepType Type { get; set; } = type;

    public string Msg { get; set; } = msg;
}
