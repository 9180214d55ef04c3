using System.Text.Json;

namespace Server.Rpc;

/// <summary>One call as it came in.</summary>
/// <param name="Id">Goes back with the answer as it came.</param>
/// <param name="Token">The session's token, or null.</param>
/// <param name="IdempotencyKey">The same for every try of one call, or null.</param>
public sealed record RpcRequest(JsonElement? Id, string Method, Parameters Parameters, string? Token, string? IdempotencyKey)
{
    public static RpcRequest Parse(ReadOnlyMemory<byte> body, string? token, string? idempotencyKey)
    {
        JsonElement call;
        try
        {
            call = JsonElement.Parse(body.Span);
        }
        catch (JsonException)
        {
            throw new RpcException(RpcErrorCode.NotJson, "The request is not JSON.");
        }

        if (call.ValueKind != JsonValueKind.Object
            || !call.TryGetProperty("method", out var method)
            || method.ValueKind != JsonValueKind.String)
        {
            throw new RpcException(RpcErrorCode.InvalidRequest, "The request must be one object with a \"method\".");
        }

        call.TryGetProperty("params", out var parameters);
        JsonElement? requestId = call.TryGetProperty("id", out var id) ? id : null;
        return new RpcRequest(requestId, method.GetString()!, new Parameters(parameters), token, idempotencyKey);
    }
}
