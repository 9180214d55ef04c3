using System.Net.Http.Json;
using System.Text.Json.Nodes;
using Microsoft.Extensions.Time.Testing;
using Server;

namespace Tests.Server;

/// <summary>A real server with an empty data folder and a clock that the test moves.</summary>
public sealed class TestServer : IAsyncDisposable
{
    private readonly HttpClient _http = new();
    private GameServer _server;

    private TestServer(GameServerOptions options, GameServer server) => (Options, _server) = (options, server);

    public GameServerOptions Options { get; }

    public Uri Address => _server.Address;

    public string? Loss => _server.Loss;

    public FakeTimeProvider Clock => (FakeTimeProvider)Options.Clock;

    public static async Task<TestServer> Start(Func<GameServerOptions, GameServerOptions>? change = null)
    {
        var options = new GameServerOptions
        {
            DataFolder = Directory.CreateTempSubdirectory("sixaside-").FullName,
            Clock = new FakeTimeProvider(new DateTimeOffset(2030, 1, 1, 12, 0, 0, TimeSpan.Zero)),
            Random = new Random(1),
            GuestCalls = int.MaxValue,
        };
        options = change?.Invoke(options) ?? options;
        return new TestServer(options, await GameServer.Start(options));
    }

    public async Task Restart(Action? meanwhile = null)
    {
        await _server.DisposeAsync();
        meanwhile?.Invoke();
        _server = await GameServer.Start(Options);
    }

    /// <summary>The whole answer, with its "result" or "error".</summary>
    public async Task<JsonNode> Call(string method, object parameters, string? token = null, string? idempotencyKey = null)
    {
        using var request = new HttpRequestMessage(HttpMethod.Post, Address)
        {
            Content = JsonContent.Create(new { jsonrpc = "2.0", id = "1", method, @params = parameters }),
        };
        if (token != null)
        {
            request.Headers.Add("Authorization", $"Bearer {token}");
        }

        if (idempotencyKey != null)
        {
            request.Headers.Add("idempotency-key", idempotencyKey);
        }

        using var response = await _http.SendAsync(request, TestContext.Current.CancellationToken);
        return (await response.Content.ReadFromJsonAsync<JsonNode>(TestContext.Current.CancellationToken))!;
    }

    /// <summary>The way of every first start: a device, a player, a session.</summary>
    public async Task<TestPlayer> SignIn()
    {
        var device = (await Call("generateDeviceToken", new { }))["result"]!["device"]!["token"]!.GetValue<string>();
        return await SignIn(device);
    }

    public async Task<TestPlayer> SignIn(string device)
    {
        var login = await Call("loginWithIdentifiers2", new Dictionary<string, object>
        {
            ["identifiers"] = new Dictionary<string, string> { ["soccer-device-id"] = device },
            ["version"] = "1.0",
            ["platform"] = "",
        });
        return await SignInWith(login["result"]!["login"]!["token"]!.GetValue<string>());
    }

    public async Task<TestPlayer> SignInWith(string loginToken)
    {
        var session = await Call("createSession2", new { loginToken, version = "1.0", platform = "", isDebug = false });
        return new TestPlayer(this, session["result"]!["session"]!);
    }

    public async ValueTask DisposeAsync()
    {
        await _server.DisposeAsync();
        _http.Dispose();
        if (Directory.Exists(Options.DataFolder))
        {
            Directory.Delete(Options.DataFolder, recursive: true);
        }
    }
}
