using System.Buffers;
using System.Net.WebSockets;
using System.Text;
using Client.Core;
using Client.Core.Records;
using Client.Core.Tools;
using Newtonsoft.Json;

namespace Client.Server.Sockets;

/// <summary>Messages over one open connection: with an answer that is matched by id, or pushed by the server by method.</summary>
public interface IWebSocketService
{
    WebSocketState ConnectionState { get; }

    void OpenConnection(Uri uri, string authorizationToken, Action? onOpened, Action<WebSocketCloseStatus>? onOpeningFailed);

    void CloseConnection();

    void RegisterMessage(WebSocketMessage message);

    void UnRegisterMessage(WebSocketMessage message);
}

/// <summary>No feature opens a connection yet.</summary>
[RegisteredAs<IWebSocketService>]
public sealed class WebSocketService(BaseClient client) : BaseService(client.Services), IWebSocketService
{
    // What the protocol calls a connection that ended without a word.
    private const WebSocketCloseStatus Abnormal = (WebSocketCloseStatus)1006;

    private readonly Dictionary<string, WebSocketMessage> _messages = [];
    private readonly HashSet<WebSocketMessage> _senders = [];
    private readonly Dictionary<string, WebSocketMessageHandshake> _handshakes = [];
    private ClientWebSocket? _socket;

    // A socket takes one thing at a time, also the word that it closes.
    private InTurn _sending = new();

    // A socket calls itself open a moment before it can be closed: only one that has said so here can.
    private bool _isOpened;

    public WebSocketState ConnectionState => _socket?.State ?? WebSocketState.Closed;

    public void OpenConnection(Uri uri, string authorizationToken, Action? onOpened, Action<WebSocketCloseStatus>? onOpeningFailed)
    {
        CloseConnection();
        (_socket, _sending) = (new ClientWebSocket(), new InTurn());
        _socket.Options.SetRequestHeader("Authorization", ServerData.AuthorizationTokenValuePrefix + authorizationToken);
        Run(_socket, uri, onOpened, onOpeningFailed).Forget();
    }

    public void CloseConnection()
    {
        if (_isOpened && _socket is { State: WebSocketState.Open } socket)
        {
            _sending.Run(() => socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, statusDescription: null, client.Lifetime)).Forget();
            (_socket, _isOpened) = (null, false);
        }
    }

    public void RegisterMessage(WebSocketMessage message)
    {
        // Of several with one method, all can be sent. What the server pushes goes to the first.
        _messages.TryAdd(message.Method, message);
        if (_senders.Add(message))
        {
            message.OnMessageSent += handshake => Send(message, handshake);
        }
    }

    /// <summary>It hears nothing any more. It can still be sent.</summary>
    public void UnRegisterMessage(WebSocketMessage message) => _messages.Remove(message.Method);

    private async Task Run(ClientWebSocket socket, Uri uri, Action? onOpened, Action<WebSocketCloseStatus>? onOpeningFailed)
    {
        using (socket)
        {
            try
            {
                await socket.ConnectAsync(uri, client.Lifetime);
            }
            catch (Exception failure) when (failure is WebSocketException or ArgumentException)
            {
                Forget(socket);
                onOpeningFailed?.Invoke(Abnormal);
                return;
            }

            // Replaced by another while it was still opening.
            if (_socket != socket)
            {
                return;
            }

            _isOpened = true;
            Tell(() => onOpened?.Invoke());
            try
            {
                while (await Receive(socket) is { } text)
                {
                    // What still comes after the connection was closed or replaced is for nobody.
                    if (_socket == socket)
                    {
                        Tell(() => Take(text));
                    }
                }
            }
            finally
            {
                Forget(socket);
            }
        }
    }

    /// <summary>A listener that fails is no reason to stop listening.</summary>
    private void Tell(Action listener)
    {
        try
        {
            listener();
        }
        catch (Exception failure)
        {
            client.Failures.Report(nameof(WebSocketService), failure);
        }
    }

    private void Forget(ClientWebSocket socket)
    {
        if (_socket == socket)
        {
            (_socket, _isOpened) = (null, false);
        }
    }

    /// <summary>The next whole text, or none when the connection has ended.</summary>
    private async Task<string?> Receive(ClientWebSocket socket)
    {
        var message = new ArrayBufferWriter<byte>();
        while (true)
        {
            var part = await socket.ReceiveAsync(message.GetMemory(), client.Lifetime);
            if (part.MessageType == WebSocketMessageType.Close)
            {
                return null;
            }

            message.Advance(part.Count);
            if (part.EndOfMessage)
            {
                return Encoding.UTF8.GetString(message.WrittenSpan);
            }
        }
    }

    private void Take(string text)
    {
        WebSocketMessageData? message;
        try
        {
            message = _services.Get<ISerializerService>().DeserializeJson<WebSocketMessageData>(text);
        }
        catch (JsonException)
        {
            return;
        }

        if (string.IsNullOrWhiteSpace(message?.UniqueId))
        {
            if (message?.Method is not null && _messages.TryGetValue(message.Method, out var kind))
            {
                kind.OnMessageReceived(message);
            }
        }
        else if ((message.HasResult || message.HasError) && _handshakes.Remove(message.UniqueId, out var handshake))
        {
            handshake.OnHandshakeDataReceived(message);
        }
    }

    private void Send(WebSocketMessage message, WebSocketMessageHandshake? handshake)
    {
        if (_socket is not { State: WebSocketState.Open } socket)
        {
            return;
        }

        if (handshake is not null)
        {
            _handshakes[handshake.UniqueId] = handshake;
        }

        var text = Encoding.UTF8.GetBytes(_services.Get<ISerializerService>().SerializeJson(message, withTypeHandling: false));
        _sending.Run(() => socket.SendAsync(text, WebSocketMessageType.Text, endOfMessage: true, client.Lifetime)).Forget();
    }
}
