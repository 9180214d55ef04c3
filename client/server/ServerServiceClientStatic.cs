/*
 * Sends calls through one shared HttpClient and sorts failures for ServerModule's retry loop.
 * Exchange throws for a missing network, a timeout and an answer with an error text, and
 * ToResponse gives each its WebRequestResult. ConnectionError makes the loop repeat the same slot,
 * while other failures move it on to the next timeout.
 */
using System.Net.NetworkInformation;
using Client.Core;

namespace Client.Server;

/// <summary>A transport that notices a missing network before it tries, and races each try against its timeout.</summary>
public sealed class ServerServiceClientStatic(BaseClient client) : HttpTransport(client)
{
    private const int ConnectionFailed = 502;
    private static readonly HttpClient Http = Connect();

    public override Task<Response> Get(string url, int timeoutSeconds, IReadOnlyDictionary<string, string> headers) =>
        throw new NotImplementedException("Nobody asks without a call.");

    protected override async Task<Response> Exchange(HttpRequestMessage request, int timeoutSeconds, long start)
    {
        // A server on this computer can be reached without a network, so loopback addresses skip
        // the check.
        if (!NetworkInterface.GetIsNetworkAvailable() && request.RequestUri?.IsLoopback != true)
        {
            throw new HttpRequestException(HttpRequestError.ConnectionError, "No Internet Connection");
        }

        var span = TimeSpan.FromSeconds(timeoutSeconds);
        using var timeout = new CancellationTokenSource(span, _time);
        try
        {
            var response = await Exchange(Http, request, start, timeout.Token);
            return response.ErrorText is null ? response : throw new HttpRequestException(response.ErrorText);
        }
        catch (OperationCanceledException)
        {
            // Becomes InProgress in ToResponse, not ConnectionError, so a timeout uses up its slot
            // and the next try gets the longer one.
            throw new TimeoutException($"Time out {span}");
        }
    }

    protected override Response ToResponse(Exception failure, TimeSpan duration) => failure switch
    {
        TimeoutException => new(failure.Message, null, 0, WebRequestResult.InProgress, duration),
        HttpRequestException { HttpRequestError: HttpRequestError.ConnectionError or HttpRequestError.NameResolutionError } =>
            new(failure.Message, null, ConnectionFailed, WebRequestResult.ConnectionError, duration),
        _ => new(failure.Message, null, 0, WebRequestResult.DataProcessingError, duration),
    };
}
