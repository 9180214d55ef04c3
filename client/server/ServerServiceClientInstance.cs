using Client.Core;

namespace Client.Server;

/// <summary>A transport that opens a connection for every call and knows no timeout of its own.</summary>
public sealed class ServerServiceClientInstance(BaseClient client) : HttpTransport(client)
{
    protected override async Task<Response> Exchange(HttpRequestMessage request, int timeoutSeconds, long start)
    {
        using var http = Connect();
        var response = await Exchange(http, request, start, CancellationToken.None);
        return response.ErrorText is null ? response : throw new HttpRequestException(response.ErrorText);
    }

    protected override Response ToResponse(Exception failure, TimeSpan duration) =>
        new(failure.Message, null, 0, WebRequestResult.DataProcessingError, duration);
}
