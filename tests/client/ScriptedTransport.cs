using System.Text;
using Client.Core;
using Client.Server;
using Newtonsoft.Json.Linq;

namespace Tests.Client;

/// <summary>A server that is slow, ill or gone: the test says how each try goes.</summary>
/// <param name="answer">Gets the call and how many tries came before. What it leaves open is answered as a healthy server would.</param>
public sealed class ScriptedTransport(Func<JObject, int, Answer?> answer)
{
    private readonly List<SentCall> _tries = [];

    /// <summary>The tries that the script answered.</summary>
    public IReadOnlyList<SentCall> Tries => _tries;

    /// <summary>The methods of all calls, whoever answered them.</summary>
    public List<string> Calls { get; } = [];

    /// <summary>Scripts one method alone.</summary>
    public static ScriptedTransport For(string method, Func<int, Answer> answer) =>
        new((call, tries) => MethodOf(call) == method ? answer(tries) : null);

    public BaseService For(BaseClient client) => new Carrier(this, client);

    private static string MethodOf(JObject call) => call["method"]!.Value<string>()!;

    private Answer AnswerTo(JObject call, IReadOnlyDictionary<string, string> headers, TimeSpan now)
    {
        Calls.Add(MethodOf(call));
        if (answer(call, _tries.Count) is not { } scripted)
        {
            return Answer.Healthy(MethodOf(call));
        }

        _tries.Add(new SentCall(now, MethodOf(call), call, new Dictionary<string, string>(headers)));
        return scripted;
    }

    private sealed class Carrier(ScriptedTransport script, BaseClient client) : BaseService(client.Services), IServerService
    {
        public Task<Response> Get(string url, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
            Task.FromResult(new Response("No route to host", null, 0, WebRequestResult.ConnectionError, TimeSpan.Zero));

        public async Task<Response> Send(string url, byte[] body, int timeoutSeconds, IReadOnlyDictionary<string, string> headers)
        {
            var call = JObject.Parse(Encoding.UTF8.GetString(body));
            var given = script.AnswerTo(call, headers, client.Age);
            await Task.Delay(TimeSpan.FromSeconds(Math.Min(given.Seconds, timeoutSeconds)), client.Time);
            return given.Seconds < timeoutSeconds
                ? new Response(given.Error, given.Text, given.Status, given.Result, TimeSpan.FromSeconds(given.Seconds))
                : new Response("Request timeout", null, 0, WebRequestResult.DataProcessingError, TimeSpan.FromSeconds(timeoutSeconds));
        }
    }
}

/// <summary>One try, as it left the client.</summary>
public sealed record SentCall(TimeSpan At, string Method, JObject Call, IReadOnlyDictionary<string, string> Headers);

/// <summary>How one try goes, after so many seconds.</summary>
public sealed record Answer(float Seconds, WebRequestResult Result, string? Text = null, string? Error = null, long Status = 0)
{
    public static Answer NoConnection { get; } = new(0.1f, WebRequestResult.ConnectionError, Error: "No route to host");

    public static Answer Records(string json, float seconds = 0.1f) =>
        new(seconds, WebRequestResult.Success, $$"""{ "id": "1", "jsonrpc": "2.0", "result": {{json}} }""", Status: 200);

    /// <summary>Opens sessions for everybody and knows nothing else.</summary>
    public static Answer Healthy(string method) => method switch
    {
        "generateDeviceToken" => Records("""{ "device": { "token": "device-1" } }"""),
        "loginWithIdentifiers2" => Records("""{ "login": { "token": "login-1", "playerId": "player-1" } }"""),
        "createSession2" => Records("""{ "session": { "token": "session-1", "playerId": "player-1" } }"""),
        _ => Refusal(-32601),
    };

    /// <summary>What stands between client and server answers in its place.</summary>
    public static Answer ErrorPage(long status) =>
        new(0.1f, WebRequestResult.ProtocolError, "<html>", Error: $"HTTP {status}", Status: status);

    public static Answer Refusal(long code) =>
        new(0.1f, WebRequestResult.Success, $$"""{ "error": { "code": {{code}}, "message": "refused" } }""", Status: 200);
}
