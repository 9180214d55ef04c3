/*
 * Exercises the web socket service of a TestClient against a real server on the loopback
 * interface. Each test starts the server with StartEcho, opens a connection with an address and a
 * token, then alternates between game.Do for its own steps and game.UntilOutside for what comes
 * back over the network. For each text message the server first pushes a "chat" message with the
 * Authorization header, then answers under the id of the call. A test can thus tell which
 * connection carried a message and whose answer came. The connection is closed before the server
 * is stopped.
 */
using System.Net.WebSockets;
using System.Text;
using Client.Server.Sockets;
using Microsoft.AspNetCore.Builder;
using Microsoft.Extensions.Logging;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tests.Client.Server;

public sealed class WebSocketTests
{
    [Fact]
    public void Answers_find_who_asked_and_pushed_messages_their_kind()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null));
        var server = StartEcho(out var address);
        var sockets = game.Root.Services.Get<IWebSocketService>();
        var chat = new ChatMessage();
        game.Do(() =>
        {
            // Registered again, it is still sent once.
            sockets.RegisterMessage(chat);
            sockets.UnRegisterMessage(chat);
            sockets.RegisterMessage(chat);
            sockets.OpenConnection(address, "secret", onOpened: () => chat.IsOpen = true, onOpeningFailed: null);
        });
        game.UntilOutside(() => chat.IsOpen);

        // Answer and push arrive as separate messages, so the wait asks for both before either is
        // checked.
        var answer = new Answered();
        game.Do(() => chat.Send(new ChatMessage.Line("hello"), answer));
        game.UntilOutside(() => answer.Text is not null && chat.Received is not null);

        Assert.Equal("hello", answer.Text);
        Assert.Equal("Bearer secret", chat.Received);

        var next = new Answered();
        game.Do(() => chat.Send(new ChatMessage.Line("again"), next));
        game.UntilOutside(() => next.Text is not null);
        // The server pushes before it answers, so waiting for the second answer is enough to have
        // the second push counted. Two sends make 2; a chat that was registered twice and heard
        // twice would make more.
        Assert.Equal(2, chat.Count);
        game.Do(sockets.CloseConnection);
        Stop(server);
    }

    [Fact]
    public void A_connection_that_is_replaced_while_it_opens_never_counts()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null));
        var server = StartEcho(out var address);
        var sockets = game.Root.Services.Get<IWebSocketService>();
        var opened = new List<string>();
        game.Do(() => sockets.OpenConnection(address, "first", () => opened.Add("first"), onOpeningFailed: null));
        // Follows without waiting for the first connection to open, so that the first is replaced
        // on its way.
        game.Do(() => sockets.OpenConnection(address, "second", () => opened.Add("second"), onOpeningFailed: null));

        game.UntilOutside(() => opened.Contains("second"));

        // The whole list is compared, so a late or early callback of the first connection would
        // fail the test, not only a missing second one.
        Assert.Equal(["second"], opened);
        game.Do(sockets.CloseConnection);
        Stop(server);
    }

    [Fact]
    public void A_connection_is_heard_also_when_its_listener_fails_until_another_takes_its_place()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null));
        var server = StartEcho(out var address);
        var sockets = game.Root.Services.Get<IWebSocketService>();
        var chat = new ChatMessage();
        game.Do(() =>
        {
            sockets.RegisterMessage(chat);
            // Open sets IsOpen and then throws inside the callback. The "hello" below must still
            // be pushed back over this same connection.
            sockets.OpenConnection(address, "first", () => Open(chat), onOpeningFailed: null);
        });
        game.UntilOutside(() => chat.IsOpen);
        game.Do(() => chat.Send(new ChatMessage.Line("hello")));
        game.UntilOutside(() => chat.Received == "Bearer first");

        game.Do(() =>
        {
            // Goes out on the first connection just before it is replaced. Its push would carry
            // "Bearer first" and must not be counted.
            chat.Send(new ChatMessage.Line("too late"));
            sockets.OpenConnection(address, "second", () => chat.Send(new ChatMessage.Line("again")), onOpeningFailed: null);
        });
        game.UntilOutside(() => chat.Received == "Bearer second");

        // "hello" and "again" make 2. If the push for "too late" were still delivered, the count
        // would be 3.
        Assert.Equal(2, chat.Count);
        // Accounts for the exception that Open throws on purpose.
        game.Expect(failure => failure.Exception is InvalidDataException);
        game.Do(sockets.CloseConnection);
        Stop(server);

        static void Open(ChatMessage chat)
        {
            chat.IsOpen = true;
            throw new InvalidDataException("Nobody knows what to say.");
        }
    }

    /// <summary>Answers each message with its text, after pushing the header that came with the connection.</summary>
    private static WebApplication StartEcho(out Uri address)
    {
        var builder = WebApplication.CreateSlimBuilder();
        builder.Logging.ClearProviders();
        var server = builder.Build();
        // Port 0 lets the system pick a free port, so tests need no fixed one. The real port is
        // known only once the server has started.
        server.Urls.Add("http://127.0.0.1:0");
        server.UseWebSockets();
        server.Run(async http =>
        {
            using var socket = await http.WebSockets.AcceptWebSocketAsync();
            var buffer = new byte[1000];
            // A close message has another type and ends the loop. Each received part is parsed as
            // a complete message, so a call has to fit into the 1000 bytes of the buffer.
            while (await socket.ReceiveAsync(buffer, http.RequestAborted) is { MessageType: WebSocketMessageType.Text } part)
            {
                var call = JObject.Parse(Encoding.UTF8.GetString(buffer, 0, part.Count));
                // The push must stay ahead of the answer: the first test waits for an answer and
                // then relies on the push having been counted.
                await Send(socket, new { method = "chat", @params = new { text = http.Request.Headers.Authorization.ToString() } });
                await Send(socket, new { id = call["id"], result = call["params"] });
            }

            await socket.CloseOutputAsync(WebSocketCloseStatus.NormalClosure, statusDescription: null, http.RequestAborted);
        });
        // WaitFor is given a task with a result, hence the "return true".
        TestClient.WaitFor(Task.Run(async () =>
        {
            await server.StartAsync();
            return true;
        }));
        // Read after the start, when Urls holds the chosen port in place of 0. Only the scheme is
        // changed, from http to ws.
        address = new UriBuilder(server.Urls.First()) { Scheme = "ws" }.Uri;
        return server;
    }

    private static void Stop(WebApplication server) => TestClient.WaitFor(Task.Run(async () =>
    {
        await server.DisposeAsync();
        return true;
    }));

    private static Task Send(WebSocket socket, object message)
    {
        var bytes = Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(message));
        return socket.SendAsync(bytes, WebSocketMessageType.Text, true, CancellationToken.None);
    }

    private sealed class Answered : WebSocketMessageHandshake
    {
        public string? Text { get; private set; }

        public override void OnHandshakeDataReceived(WebSocketMessageData message) => Text = message.Result!["text"]!.Value<string>();
    }

    private sealed class ChatMessage : WebSocketMessage
    {
        public bool IsOpen { get; set; }

        public string? Received { get; private set; }

        public int Count { get; private set; }

        /// <summary>
        /// Has to equal the method name that StartEcho pushes, or the message would not reach this
        /// class.
        /// </summary>
        public override string Method => "chat";

        public override void OnMessageReceived(WebSocketMessageData message)
        {
            Received = message.Params!["text"]!.Value<string>();
            Count++;
        }

        public sealed class Line(string text) : WebSocketMessageSendData
        {
            /// <summary>
            /// The server echoes the parameters as the result, and Answered reads "text" from it,
            /// so the name must match there too.
            /// </summary>
            [JsonProperty("text")]
            public string Text { get; } = text;
        }
    }
}
