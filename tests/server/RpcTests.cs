using System.Net;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Client.Server;
using Server.Rpc;
using Sixaside.Samples;

namespace Tests.Server;

public sealed class RpcTests
{
    private static readonly string[] Names =
    [
        "sig", "signature", "matchId", "itemIds", "templateId", "scene", "purchaseId", "otp", "offerInstanceId", "nickname",
        "itemType", "flag", "events", "sequence", "version", "pid", "loginToken", "email", "documents", "identifiers",
    ];

    private static readonly object?[] Oddities =
    [
        null, "", "x", 7, -1, int.MaxValue, 1e300, true, Array.Empty<int>(), new object?[] { null }, new[] { "x" },
        new[] { new { type = "goal_scored", team = 3 } },
        new[] { new { type = "x", team = "nobody", document = "x", version = "x" } },
        new { x = 1 }, new string('x', 10_000), "../../players.db", "a:b:c:-1", "\0",
        "play/x", "assign/99/x", "assign/-1/x", "swap/0/x/99/y", "swap/-1/x/0/y",
        "equip-skill/x/y/z", "upgrade-skill/x/y/-1", "upgrade-athlete/x/99999999999",
        "claim-mission/x/-1/99", "claim-mission/general-daily/0/-1", "claim-mission/general-daily/1/99",
        "claim-season/1/-1", "claim-season/x/99999999999",
        "buy-athlete/x", "buy-skin/x", "wear-skin/x/y", "purchase/x", "purchase/", "play", "/",
    ];

    [Theory]
    [InlineData("{", -32700)]
    [InlineData("[]", -32600)]
    [InlineData("""{"params":{}}""", -32600)]
    [InlineData("""{"method":"deleteEverything","params":{}}""", -32601)]
    [InlineData("""{"method":"createSession2","params":{}}""", -32602)]
    [InlineData("""{"method":"createSession2","params":{"loginToken":7}}""", -32602)]
    [InlineData("""{"method":"createSession2","params":{"loginToken":"guessed"}}""", 3015)]
    [InlineData("""{"method":"createSession2"}""", -32602)]
    [InlineData("""{"method":"getAthletesByPid2","params":{}}""", 401)]
    [InlineData("""{"method":"generateDeviceToken","id":"half a character: \ud800"}""", -32700)]
    [InlineData("""{"method":"generateDeviceToken","params":{"\udc00":1}}""", -32700)]
    public void A_bad_call_gets_a_clear_error_with_status_200(string body, int code)
    {
        using var server = new TestServer();

        var (status, answer) = Post(server.Address, body);

        Assert.Equal((HttpStatusCode.OK, code), (status, answer.Number("error.code")));
        Assert.NotEmpty(answer.Text("error.message"));
    }

    [Fact]
    public void A_token_that_is_none_or_has_ended_opens_nothing()
    {
        using var server = new TestServer();
        var player = server.SignIn();

        Assert.Equal(401, Assert.Throws<RpcException>(() => server.Call("getScene", new { scene = "lobby" }, "guessed")).Code);
        server.Pass(TimeSpan.FromDays(365));
        Assert.Equal(401, player.Refusal("getScene", new { scene = "lobby" }));
    }

    /// <summary>Calls everything that the client can call with parameters that it would never send.</summary>
    [Fact]
    public void No_parameter_breaks_a_method()
    {
        var log = new List<string>();
        using var server = new TestServer(options => options with { Log = log.Add });
        var player = server.SignIn();
        var matchId = player.StartMatch().Text("id");
        var calls = typeof(PayloadData).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PayloadData)) && !type.IsAbstract)
            .Select(type => ((PayloadData)RuntimeHelpers.GetUninitializedObject(type)).MethodName).Distinct();
        foreach (var method in calls)
        {
            foreach (var value in Oddities)
            {
                var parameters = Names.ToDictionary(name => name, name => name == "matchId" && value is not null ? matchId : value);
                var refusal = Record.Exception(() => player.Call(method, parameters));
                Assert.True(
                    refusal is null or RpcException { Code: not RpcErrorCode.InternalError },
                    $"{method} with {JsonSerializer.Serialize(value)}: {refusal}\n{string.Join('\n', log)}");
            }
        }

        Assert.NotNull(player.Scene("lobby"));
    }

    [Fact]
    public void A_request_over_one_megabyte_is_refused()
    {
        using var server = new TestServer();

        var (_, answer) = Post(server.Address, "{\"method\":\"" + new string('x', 1024 * 1024) + "\"}");

        Assert.Equal(-32600, answer.Number("error.code"));
    }

    /// <summary>Thousands of them would take all memory.</summary>
    [Fact]
    public void A_request_that_never_ends_is_cut_off()
    {
        using var server = new TestServer();
        using var caller = new TcpClient(server.Address.Host, server.Address.Port);
        caller.GetStream().Write(
            "POST /rpc/v1 HTTP/1.1\r\nHost: 127.0.0.1\r\nContent-Type: application/json\r\nContent-Length: 100\r\n\r\n{"u8);

        var answer = Task.Run(() => caller.GetStream().ReadByte(), TestContext.Current.CancellationToken);
        while (!answer.IsCompleted)
        {
            server.Pass(TimeSpan.FromSeconds(10));
            Thread.Sleep(1);
        }

        Assert.Throws<IOException>(() => HeadlessGame.WaitFor(answer));
    }

    /// <summary>Each takes a file handle of the game, which ends when none is left.</summary>
    [Fact]
    public void Other_users_of_the_computer_take_neither_all_connections_nor_the_games_own()
    {
        using var server = new TestServer(options => options with { OneLocalPlayer = true });
        var player = server.SignIn();
        var others = Enumerable.Range(0, 300).Select(_ => new TcpClient(server.Address.Host, server.Address.Port)).ToList();

        Assert.Equal(HttpStatusCode.OK, Post(server.Address, "{}").Status);
        Assert.NotNull(player.Scene("lobby"));
        var oldest = others[0].GetStream();
        Assert.ThrowsAny<IOException>(() =>
        {
            oldest.Write("GET / HTTP/1.1\r\nHost: 127.0.0.1\r\n\r\n"u8);
            oldest.ReadByte();
        });
        others.ForEach(other => other.Dispose());
    }

    /// <summary>What a page in the player's browser can send to a port of this machine.</summary>
    [Theory]
    [InlineData("Origin", "https://example.com", "application/json", HttpStatusCode.Forbidden)]
    [InlineData("Host", "example.com", "application/json", HttpStatusCode.Forbidden)]
    [InlineData("Accept", "*/*", "text/plain", HttpStatusCode.UnsupportedMediaType)]
    public void A_web_page_cannot_call_the_server(string header, string value, string contentType, HttpStatusCode expected)
    {
        using var server = new TestServer();

        var (status, answer) = Post(server.Address, """{"method":"generateDeviceToken","params":{}}""", contentType, (header, value));

        Assert.Equal(expected, status);
        Assert.Null(answer["result"]);
    }

    /// <summary>To the server, all calls come from the proxy.</summary>
    [Theory]
    [InlineData("203.0.113.1", "203.0.113.2", false)]
    [InlineData("2001:db8::1", "2001:db8:0:100::1", false)]
    [InlineData("2001:db8::1", "2001:db8:0:1::1", true)] // of one household
    public void Behind_a_proxy_nobody_pays_for_the_calls_of_a_stranger(string stranger, string player, bool isRefused)
    {
        using var server = new TestServer(options => options with { GuestCalls = 1 });

        Assert.Null(Call(stranger)["error"]);
        Assert.NotNull(Call(stranger)["error"]);
        Assert.Equal(isRefused, Call(player)["error"] is not null);

        JsonNode Call(string address) => Post(
            server.Address, """{"method":"generateDeviceToken","params":{}}""", header: ("X-Forwarded-For", address)).Answer;
    }

    private static (HttpStatusCode Status, JsonNode Answer) Post(
        Uri address, string body, string contentType = "application/json", (string Name, string Value)? header = null)
    {
        using var http = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Post, address)
        {
            Content = new StringContent(body, Encoding.UTF8, contentType),
        };
        if (header is var (name, value))
        {
            request.Headers.Add(name, value);
        }

        using var response = HeadlessGame.WaitFor(http.SendAsync(request, TestContext.Current.CancellationToken));
        return (response.StatusCode, JsonNode.Parse(response.Content.ReadAsStream(TestContext.Current.CancellationToken))!);
    }
}
