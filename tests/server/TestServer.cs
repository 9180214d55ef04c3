using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Client.Server;
using Microsoft.Extensions.Time.Testing;
using Server;
using Server.Rpc;
using Sixaside.Samples;

namespace Tests.Server;

/// <summary>A real server with an empty data folder and a clock that the test moves.</summary>
public sealed class TestServer : IPlayedServer, IDisposable
{
    private static readonly HttpClient Http = HttpTransport.Connect();

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("sixaside-");
    private GameServer _server;

    public TestServer(Func<GameServerOptions, GameServerOptions>? change = null)
    {
        var options = new GameServerOptions
        {
            DataFolder = _folder.FullName,
            Clock = new FakeTimeProvider(new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero)),
            Random = new Random(1),
            GuestCalls = int.MaxValue,
        };
        Options = change?.Invoke(options) ?? options;
        _server = HeadlessGame.WaitFor(GameServer.Start(Options));
    }

    public GameServerOptions Options { get; }

    public Uri Address => _server.Address;

    public string? Loss => _server.Loss;

    public FakeTimeProvider Clock => (FakeTimeProvider)Options.Clock;

    public void Pass(TimeSpan time) => Clock.Advance(time);

    public JsonNode Call(string method, object parameters, string? session = null, string? idempotencyKey = null) =>
        Call(Address, method, parameters, session, idempotencyKey);

    /// <summary>Without the client's care for what can go wrong on the way.</summary>
    public static JsonNode Call(
        Uri address, string method, object parameters, string? session = null, string? idempotencyKey = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, address)
        {
            Content = JsonContent.Create(new { jsonrpc = "2.0", id = "1", method, @params = parameters }),
        };
        if (session is not null)
        {
            request.Headers.Add("Authorization", $"Bearer {session}");
        }

        if (idempotencyKey is not null)
        {
            request.Headers.Add("idempotency-key", idempotencyKey);
        }

        using var response = HeadlessGame.WaitFor(Http.SendAsync(request));
        var answer = JsonNode.Parse(response.Content.ReadAsStream())!;
        return answer["error"] is { } error
            ? throw new RpcException(error.Number("code"), $"{method}: {error["message"]}", error["data"])
            : answer["result"]!;
    }

    /// <inheritdoc cref="ServerPlayer.SignIn"/>
    public TestPlayer SignIn(string? device = null)
    {
        var player = new TestPlayer(this);
        player.SignIn(device);
        return player;
    }

    public void Restart(Action? meanwhile = null)
    {
        Stop();
        meanwhile?.Invoke();
        _server = HeadlessGame.WaitFor(GameServer.Start(Options));
    }

    public void Dispose()
    {
        Stop();
        _folder.Delete(recursive: true);
    }

    private void Stop() => HeadlessGame.WaitFor(_server.DisposeAsync().AsTask());
}
