using Client.Core;
using Client.Server;

namespace Sixaside.Samples;

/// <summary>
/// The real way to the server, with the game's clock standing still meanwhile: otherwise virtual minutes would pass during one answer.
/// The answer arrives with the next step, so the game still sees time between asking and knowing.
/// </summary>
/// <param name="client">The root object.</param>
/// <param name="isCut">Whether the server cannot be reached.</param>
public sealed class StandingClockTransport(BaseClient client, Func<bool> isCut) : BaseService(client.Services), IServerService
{
    private readonly ServerServiceWebRequest _real = new(client);

    public Task<Response> Get(string url, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
        Ask(() => _real.Get(url, timeoutSeconds, headers));

    public Task<Response> Send(string url, byte[] body, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
        Ask(() => _real.Send(url, body, timeoutSeconds, headers));

    private async Task<Response> Ask(Func<Task<Response>> request)
    {
        var response = isCut()
            ? new Response("No route to host", null, 0, WebRequestResult.ConnectionError, TimeSpan.Zero)
            : HeadlessGame.WaitFor(Task.Run(request));
        await Task.Yield();
        return response;
    }
}
