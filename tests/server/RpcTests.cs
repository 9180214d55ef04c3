using System.Net;
using System.Text;
using System.Text.Json.Nodes;

namespace Tests.Server;

public sealed class RpcTests
{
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
    public async Task A_bad_call_gets_a_clear_error_with_status_200(string body, int code)
    {
        await using var server = await TestServer.Start();

        var (status, answer) = await Post(server.Address, body);

        Assert.Equal((HttpStatusCode.OK, code), (status, answer["error"]!["code"]!.GetValue<int>()));
        Assert.NotEmpty(answer["error"]!["message"]!.GetValue<string>());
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
        using var request = new HttpRequestMessage(HttpMethod.Post, address) { Content = new StringContent(body, Encoding.UTF8, contentType) };
        if (header is var (name, value))
        {
            request.Headers.Add(name, value);
        }

        using var response = await http.SendAsync(request, TestContext.Current.CancellationToken);
        return (response.StatusCode, JsonNode.Parse(await response.Content.ReadAsStringAsync(TestContext.Current.CancellationToken))!);
    }
}
