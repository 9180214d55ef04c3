namespace Server.Rpc;

/// <summary>A call that is refused. Nothing that it changed remains.</summary>
public sealed class RpcException(int code, string message, object? details = null) : Exception(message)
{
    public int Code { get; } = code;

    /// <summary>What the client needs to put it right, such as the documents to accept.</summary>
    public object? Details { get; } = details;

    public static RpcException InvalidParameter(string name, string expected) =>
        new(RpcErrorCode.InvalidParameters, $"Parameter \"{name}\" must be {expected}.");

    /// <summary>The signature was never given out, or what it was given out for is no longer so.</summary>
    public static RpcException OutdatedSignature() => new(RpcErrorCode.OutdatedSignature, "This is no longer on offer.");
}
