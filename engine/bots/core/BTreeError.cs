/*
 * Pairs a code, written to JSON through WireEnumConverter, with a message; BTreeResult.Failure
 * builds one, and it cannot change afterwards.
 */
using Newtonsoft.Json;

namespace Engine.Bots.Core;

[JsonConverter(typeof(WireEnumConverter))]
public enum BTreeErrorCode
{
    NotFound,
    NotAllowed,
    ConditionFailed,
    ContextFailed,
    EventInvokerFailed,
}

public sealed class BTreeError(BTreeErrorCode code, string message)
{
    public BTreeErrorCode Code { get; } = code;

    public string Message { get; } = message;
}
