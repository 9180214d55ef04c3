using System.Net;
using System.Runtime.CompilerServices;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Client.Server;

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
    [InlineData("""{"method":"createSession2","params":{"loginToken":"guessed"}}""", 401)]
    [InlineData("""{"method":"createSession2"}""", -32602)]
    [InlineData("""{"method":"getAthletesByPid2","params":{}}""", 401)]
    [InlineData("""{"method":"generateDeviceToken","id":"half a character: \ud800"}""", -32700)]
    [InlineData("""{"method":"generateDeviceToken","params":{"\udc00":1}}""", -32700)]
    public async Task A_bad_call_gets_a_clear_error_with_status_200(string body, int code)
    {
        await using var server = await TestServer.Start();

        var (status, answer) = await Post(server.Address, body);

        Assert.Equal((HttpStatusCode.OK, code), (status, answer["error"]!["code"]!.GetValue<int>()));
        Assert.NotEmpty(answer["error"]!["message"]!.GetValue<string>());
    }

    [Fact]
    public async Task A_token_that_is_none_or_has_ended_opens_nothing()
    {
        await using var server = await TestServer.Start();
        var player = await server.SignIn();

        Assert.Equal(401, (await server.Call("getScene", new { scene = "lobby" }, "guessed"))["error"]!["code"]!.GetValue<int>());
        server.Clock.Advance(TimeSpan.FromDays(365));
        Assert.Equal(401, (await player.Call("getScene", new { scene = "lobby" }))["error"]!["code"]!.GetValue<int>());
    }

    /// <summary>Calls everything that the client can call with parameters that it would never send.</summary>
    [Fact]
    public async Task No_parameter_breaks_a_method()
    {
        var log = new List<string>();
        await using var server = await TestServer.Start(options => options with { Log = log.Add });
        var player = await server.SignIn();
        var matchId = (await player.StartMatch())["id"]!.GetValue<string>();
        var calls = typeof(PayloadData).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(PayloadData)) && !type.IsAbstract)
            .Select(type => ((PayloadData)RuntimeHelpers.GetUninitializedObject(type)).MethodName).Distinct();
        foreach (var method in calls)
        {
            foreach (var value in Oddities)
            {
                var parameters = Names.ToDictionary(name => name, name => name == "matchId" && value is not null ? matchId : value);
                var code = (await player.Call(method, parameters))["error"]?["code"]?.GetValue<int>();
                Assert.True(code != -32603, $"{method} with {JsonSerializer.Serialize(value)}: {string.Join('\n', log)}");
            }
        }

        Assert.NotNull(await player.Scene("lobby"));
    }

    [Fact]
    public async Task A_request_over_one_megabyte_is_refused()
    {
        await using var server = await TestServer.Start();

        var (_, answer) = await Post(server.Address, "{\"method\":\"" + new string('x', 1024 * 1024) + "\"}");

        Assert.Equal(-32600, answer["error"]!["code"]!.GetValue<int>());
    }

    /// <summary>What a page in the player's browser can send to a port of this machine.</summary>
    [Theory]
    [InlineData("Origin", "https://example.com", "application/json", HttpStatusCode.Forbidden)]
    [InlineData("Host", "example.com", "application/json", HttpStatusCode.Forbidden)]
    [InlineData("Accept", "*/*", "text/plain", HttpStatusCode.UnsupportedMediaType)]
    public async Task A_web_page_cannot_call_the_server(string header, string value, string contentType, HttpStatusCode expected)
    {
        await using var server = await TestServer.Start();

        var (status, answer) = await Post(server.Address, """{"method":"generateDeviceToken","params":{}}""", contentType, (header, value));

        Assert.Equal(expected, status);
        Assert.Null(answer["result"]);
    }

    private static async Task<(HttpStatusCode Status, JsonNode Answer)> Post(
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

        using var response = await http.SendAsync(request, TestContext.Current.CancellationToken);
        return (response.StatusCode, JsonNode.Parse(await response.Content.ReadAsStringAsync(TestContext.Current.CancellationToken))!);
    }
}
