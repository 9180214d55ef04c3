using System.Text;
using Client.Core;
using Client.Server;
using Newtonsoft.Json.Linq;

namespace Tests.Client;

/// <summary>A server that is slow, ill or gone: the test says how each try goes.</summary>
/// <param name="answer">Gets the call, and how many tries came before this one.</param>
public sealed class ScriptedTransport(Func<JObject, int, Answer> answer)
{
    private readonly List<(TimeSpan At, JObject Call, IReadOnlyDictionary<string, string> Headers)> _tries = [];

    /// <summary>Everything that was sent, with the moment at which it was.</summary>
    public IReadOnlyList<(TimeSpan At, JObject Call, IReadOnlyDictionary<string, string> Headers)> Tries => _tries;

    public BaseService For(BaseClient client) => new Carrier(this, client);

    private Answer AnswerTo(JObject call, int triesBefore) => answer(call, triesBefore);

    private sealed class Carrier(ScriptedTransport script, BaseClient client) : BaseService(client.Services), IServerService
    {
        public Task<Response> Get(string url, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
            throw new NotSupportedException("The client only posts.");

        public async Task<Response> Send(string url, byte[] body, int timeoutSeconds, IReadOnlyDictionary<string, string> headers)
        {
            var call = JObject.Parse(Encoding.UTF8.GetString(body));
            var given = script.AnswerTo(call, script._tries.Count);
            script._tries.Add((client.Age, call, new Dictionary<string, string>(headers)));
            var isInTime = given.Seconds < timeoutSeconds;
            await Task.Delay(TimeSpan.FromSeconds(Math.Min(given.Seconds, timeoutSeconds)), client.Time);
            var took = TimeSpan.FromSeconds(given.Seconds);
            return isInTime
                ? new Response(given.Error, given.Text, given.Status, given.Result, took)
                : new Response("Request timeout", null, 0, WebRequestResult.DataProcessingError, took);
        }
    }
}

/// <summary>How one try goes, after so many seconds.</summary>
public sealed record Answer(float Seconds, WebRequestResult Result, string? Text = null, string? Error = null, long Status = 0)
{
    public static Answer NoConnection { get; } = new(0.1f, WebRequestResult.ConnectionError, Error: "No route to host");

    public static Answer Records(string json, float seconds = 0.1f) =>
        new(seconds, WebRequestResult.Success, $$"""{ "id": "1", "jsonrpc": "2.0", "result": {{json}} }""", Status: 200);
}
