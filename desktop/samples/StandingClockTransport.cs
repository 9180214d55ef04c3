using Client.Core;
using Client.Server;

namespace Sixaside.Samples;

/// <summary>
/// The real way to the server, with the game's clock standing still meanwhile: otherwise virtual minutes would pass during one answer.
/// The answer arrives with the next step, so the game still sees time between asking and knowing.
/// </summary>
/// <param name="client">The root object.</param>
/// <param name="findServer">Where the server is now; null while it cannot be reached.</param>
public sealed class StandingClockTransport(BaseClient client, Func<Uri?> findServer) : BaseService(client.Services), IServerService
{
    private readonly ServerServiceWebRequest _real = new(client);

    public Task<Response> Get(string url, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
        Ask(there => _real.Get(there, timeoutSeconds, headers));

    public Task<Response> Send(string url, byte[] body, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
        Ask(there => _real.Send(there, body, timeoutSeconds, headers));

    private async Task<Response> Ask(Func<string, Task<Response>> request)
    {
        var response = findServer() is { } server
            ? HeadlessGame.WaitFor(Task.Run(() => request(server.AbsoluteUri)))
            : new Response("No route to host", null, 0, WebRequestResult.ConnectionError, TimeSpan.Zero);
        await Task.Yield();
        return response;
    }
}
