using Client.Core;

namespace Client.Server;

/// <summary>The transport that the client starts with.</summary>
[RegisteredAs<IServerService>]
public sealed class ServerServiceWebRequest(BaseClient client) : HttpTransport(client, takesContentType: true)
{
    private static readonly HttpClient Http = Connect();

    protected override async Task<Response> Exchange(HttpRequestMessage request, int timeoutSeconds, long start)
    {
        using var timeout = new CancellationTokenSource(TimeSpan.FromSeconds(timeoutSeconds), _time);
        return await Exchange(Http, request, start, timeout.Token);
    }

    // A try that ran out of time counts as a try: as a missing connection it would be repeated for ever with the shortest timeout.
    protected override Response ToResponse(Exception failure, TimeSpan duration) => failure switch
    {
        OperationCanceledException => new("Request timeout", null, 0, WebRequestResult.DataProcessingError, duration),
        HttpRequestException
        {
            HttpRequestError: HttpRequestError.ConnectionError
                or HttpRequestError.NameResolutionError
                or HttpRequestError.SecureConnectionError
        } => new(failure.Message, null, 0, WebRequestResult.ConnectionError, duration),
        _ => new(failure.Message, null, 0, WebRequestResult.DataProcessingError, duration),
    };
}
