using Client.Core.Tools;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Client.Server.Sockets;

/// <summary>The parameters of a message; each kind adds its own.</summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class WebSocketMessageSendData;

/// <summary>A kind of message, by its method: sent to the server, or pushed by it.</summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class WebSocketMessage
{
    /// <summary>Raised to send the message. With a handshake, the sender waits for an answer.</summary>
    public event Action<WebSocketMessageHandshake?>? OnMessageSent;

    [JsonProperty("jsonrpc")]
    public string JsonRpc => "2.0";

    /// <summary>The id that the answer will carry.</summary>
    [JsonProperty("id")]
    public string? UniqueId { get; private set; }

    [JsonProperty("method")]
    public abstract string Method { get; }

    [JsonProperty("params")]
    public WebSocketMessageSendData? Data { get; private set; }

    public void Send(WebSocketMessageSendData data, WebSocketMessageHandshake? handshake = null)
    {
        Data = data;
        UniqueId = handshake?.UniqueId;
        OnMessageSent?.Invoke(handshake);
    }

    public abstract void OnMessageReceived(WebSocketMessageData message);
}

/// <summary>Waits for the answer to one message.</summary>
public class WebSocketMessageHandshake
{
    public string UniqueId { get; } = Guid.NewGuid().ToString("N");

    public virtual void OnHandshakeDataReceived(WebSocketMessageData message)
    {
    }
}

/// <summary>What came in.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class WebSocketMessageData
{
    [JsonProperty("id")]
    public string? UniqueId { get; private set; }

    [JsonProperty("method")]
    public string? Method { get; private set; }

    [JsonProperty("result")]
    public JObject? Result { get; private set; }

    [JsonProperty("params")]
    public JObject? Params { get; private set; }

    [JsonProperty("error")]
    public JObject? Error { get; private set; }

    public bool HasResult => Result is not null;

    public bool HasParams => Params is not null;

    public bool HasError => Error is not null;
}

public sealed record WebSocketError(int Code, string Message, string? Details = null)
{
    public override string ToString() => $"[{Code}]: {Message}{(Details.IsNullOrEmpty() ? string.Empty : $"\n{Details}")}";
}
