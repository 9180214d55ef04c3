using System.Net.Http.Headers;
using Client.Core;

namespace Client.Server;

/// <summary>What the transports over HTTP share. A failure is a <see cref="Response"/> of the kind that each of them says.</summary>
/// <param name="client">Has its clock.</param>
/// <param name="takesContentType">Whether a caller may send something else than JSON.</param>
public abstract class HttpTransport(BaseClient client, bool takesContentType = false) : BaseService(client.Services), IServerService
{
    // A hundred times the largest answer. A server that never ends its own must not take all memory.
    private const int MostBytes = 20_000_000;

    protected readonly TimeProvider _time = client.Time;

    /// <summary>The way to game servers. Public for tools that call one without a client.</summary>
    public static HttpClient Connect() => new(new SocketsHttpHandler { Proxy = new OutwardProxy() })
    {
        Timeout = Timeout.InfiniteTimeSpan,
        MaxResponseContentBufferSize = MostBytes,
    };

    public virtual Task<Response> Get(string url, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
        Run(HttpMethod.Get, url, content: null, timeoutSeconds, headers);

    public Task<Response> Send(string url, byte[] body, int timeoutSeconds, IReadOnlyDictionary<string, string> headers)
    {
        var content = new ByteArrayContent(body) { Headers = { ContentType = new MediaTypeHeaderValue(ServerData.JsonContentType) } };
        return Run(HttpMethod.Post, url, content, timeoutSeconds, headers);
    }

    /// <summary>Sends the request and reads the answer whole; throws what went wrong on the way.</summary>
    protected abstract Task<Response> Exchange(HttpRequestMessage request, int timeoutSeconds, long start);

    protected abstract Response ToResponse(Exception failure, TimeSpan duration);

    protected async Task<Response> Exchange(HttpClient http, HttpRequestMessage request, long start, CancellationToken cancellation)
    {
        using var answer = await http.SendAsync(request, cancellation);
        var text = await answer.Content.ReadAsStringAsync(cancellation);
        var code = (long)answer.StatusCode;
        return answer.IsSuccessStatusCode
            ? new Response(ErrorText: null, text, code, WebRequestResult.Success, _time.GetElapsedTime(start))
            : new Response($"HTTP {code} {answer.ReasonPhrase}", text, code, WebRequestResult.ProtocolError, _time.GetElapsedTime(start));
    }

    private async Task<Response> Run(
        HttpMethod method, string url, HttpContent? content, int timeoutSeconds, IReadOnlyDictionary<string, string> headers)
    {
        var start = _time.GetTimestamp();
        try
        {
            using var request = new HttpRequestMessage(method, url) { Content = content };
            foreach (var (name, value) in headers)
            {
                // The type of the body belongs to the body.
                if (!request.Headers.TryAddWithoutValidation(name, value) && content is not null && takesContentType)
                {
                    content.Headers.Remove(name);
                    content.Headers.TryAddWithoutValidation(name, value);
                }
            }

            return await Exchange(request, timeoutSeconds, start);
        }
        catch (Exception failure)
        {
            return ToResponse(failure, _time.GetElapsedTime(start));
        }
    }
}
