namespace Client.Server;

public enum WebRequestResult
{
    InProgress = 0,
    Success = 1,
    ConnectionError = 2,
    ProtocolError = 3,
    DataProcessingError = 4,
}

/// <summary>How one try went.</summary>
/// <param name="ErrorText">None when it succeeded.</param>
/// <param name="ResponseText">The body.</param>
/// <param name="ResultCode">The HTTP status, 0 when there was none.</param>
/// <param name="Result">The kind of outcome.</param>
/// <param name="Duration">From the start of the request to its end.</param>
public sealed record Response(string? ErrorText, string? ResponseText, long ResultCode, WebRequestResult Result, TimeSpan Duration);

/// <summary>Carries one body to an address and its answer back. It knows nothing of calls, tries or popups.</summary>
public interface IServerService
{
    Task<Response> Get(string url, int timeoutSeconds, IReadOnlyDictionary<string, string> headers);

    Task<Response> Send(string url, byte[] body, int timeoutSeconds, IReadOnlyDictionary<string, string> headers);
}
