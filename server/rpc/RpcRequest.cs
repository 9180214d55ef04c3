using System.Text.Json;

namespace Server.Rpc;

/// <summary>One call as it came in.</summary>
/// <param name="Id">Goes back with the answer as it came.</param>
/// <param name="Token">The session's token, or null.</param>
/// <param name="IdempotencyKey">The same for every try of one call, or null.</param>
/// <param name="Sender">Stands for the network address, or for all those of one household.</param>
public sealed record RpcRequest(
    JsonElement? Id, string Method, Parameters Parameters, string? Token, string? IdempotencyKey, string Sender)
{
    public static RpcRequest Parse(ReadOnlySpan<byte> body, string? token, string? idempotencyKey, string sender)
    {
        JsonElement call;
        try
        {
            CheckTexts(body);
            call = JsonElement.Parse(body);
        }
        catch (Exception e) when (e is JsonException or InvalidOperationException)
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
        return new RpcRequest(requestId, method.GetString()!, new Parameters(parameters), token, idempotencyKey, sender);
    }

    /// <summary>JSON can hold halves of characters, which can be neither kept nor sent back: found before anything is done.</summary>
    private static void CheckTexts(ReadOnlySpan<byte> body)
    {
        for (var reader = new Utf8JsonReader(body); reader.Read();)
        {
            if (reader.TokenType is JsonTokenType.String or JsonTokenType.PropertyName)
            {
                reader.GetString();
            }
        }
    }
}
