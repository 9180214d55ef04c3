using Client.Core;
using Client.Server;

namespace Sixaside.Samples;

/// <summary>
/// The real way to the server, with the game's clock standing still meanwhile: otherwise virtual minutes would pass during one answer.
/// The answer arrives with the next step, so the game still sees time between asking and knowing.
/// </summary>
public sealed class StandingClockTransport(BaseClient client) : BaseService(client.Services), IServerService
{
    private readonly ServerServiceWebRequest _real = new(client);

    public Task<Response> Get(string url, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
        Ask(() => _real.Get(url, timeoutSeconds, headers));

    public Task<Response> Send(string url, byte[] body, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
        Ask(() => _real.Send(url, body, timeoutSeconds, headers));

    private static async Task<Response> Ask(Func<Task<Response>> request)
    {
        var response = HeadlessGame.WaitFor(Task.Run(request));
        await Task.Yield();
        return response;
    }
}
