using System.Text;
using Client.Core;
using Client.Server;
using Newtonsoft.Json.Linq;

namespace Sixaside.Samples;

/// <summary>The way to the real server, on which calls can take long or get lost.</summary>
/// <param name="client">The root object.</param>
/// <param name="before">The same way before a reload: its troubles go on.</param>
public sealed class TroubledWay(BaseClient client, TroubledWay? before = null) : BaseService(client.Services), IServerService
{
    private readonly IServerService _real = client.Services.Get<IServerService>();

    /// <summary>How many seconds a method's call is on its way; none for one that never arrives.</summary>
    public Func<string, float?> Delay { get; set; } = before?.Delay ?? (_ => 0f);

    /// <summary>What becomes of a method's answer on its way back.</summary>
    public Func<string, string, string> Spoil { get; set; } = before?.Spoil ?? ((_, answer) => answer);

    /// <summary>Whether the server hears a method's call, and its answer gets lost.</summary>
    public Func<string, bool> LosesAnswer { get; set; } = before?.LosesAnswer ?? (_ => false);

    /// <summary>The calls that have arrived, in this order.</summary>
    public List<JObject> Heard { get; } = before?.Heard ?? [];

    public IEnumerable<JObject> Calls(string method) => Heard.Where(call => (string?)call["method"] == method);

    /// <summary>The server does what a method's calls ask for, and yet the client hears that it did not.</summary>
    public void Refuse(string method, int code) => Spoil = (asked, answer) =>
        asked == method ? $$"""{ "error": { "code": {{code}}, "message": "No." } }""" : answer;

    public Task<Response> Get(string url, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
        _real.Get(url, timeoutSeconds, headers);

    public async Task<Response> Send(string url, byte[] body, int timeoutSeconds, IReadOnlyDictionary<string, string> headers)
    {
        var call = JObject.Parse(Encoding.UTF8.GetString(body));
        var lost = new Response("No route to host", null, 0, WebRequestResult.ConnectionError, TimeSpan.Zero);
        var method = call["method"]!.Value<string>()!;
        if (Delay(method) is not { } seconds)
        {
            return lost;
        }

        await Task.Delay(TimeSpan.FromSeconds(seconds), client.Time);
        Heard.Add(call);
        var response = await _real.Send(url, body, timeoutSeconds, headers);
        return LosesAnswer(method)
            ? lost
            : response with { ResponseText = response.ResponseText is { } answer ? Spoil(method, answer) : null };
    }
}
