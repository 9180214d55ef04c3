using System.Diagnostics.CodeAnalysis;
using Client.Core.Records;

namespace Client.Server;

public enum TimeoutStrategy
{
    Short = 0,
    Long = 1,
}

/// <summary>A call with the way in which it is to be sent.</summary>
public sealed class ServerRequest
{
    public ServerRequest()
    {
    }

    public ServerRequest(PayloadData payload, string url, Dictionary<string, string> headers, bool secureRetries = false)
    {
        PayloadData = payload;
        URL = url;
        Headers = headers;
        SecureRetries = secureRetries;
    }

    public ServerRequest(PayloadData payload, TimeoutStrategy strategy = TimeoutStrategy.Short, bool secureRetries = false)
    {
        PayloadData = payload;
        TimeoutStrategy = strategy;
        SecureRetries = secureRetries;
    }

    public PayloadData? PayloadData { get; set; }

    /// <summary>Empty for the game server.</summary>
    public string URL { get; set; } = string.Empty;

    public Dictionary<string, string> Headers { get; set; } = [];

    public TimeoutStrategy TimeoutStrategy { get; set; }

    /// <summary>Marks all tries of this call as one, so that the server does the work once.</summary>
    public bool SecureRetries { get; set; }

    /// <summary>
    /// No player waits for it: they hear neither that it takes long nor that it has failed. Its failure also takes away an older popup.
    /// </summary>
    public bool IgnoreConnectionError { get; set; }

    /// <summary>Whether the player is told when it has failed. That it takes long they hear in any case.</summary>
    public bool ShowErrorPopup { get; set; } = true;
}

public sealed record ServerResponse(ResponseWebData Data)
{
    [MemberNotNullWhen(false, nameof(Error))]
    public bool IsSuccess => Data.Error is null;

    public ErrorData? Error => Data.Error;
}

public static class ServerResponseExtensions
{
    /// <summary>Takes in what an answer tells. One that went wrong, or has nothing to tell, changes nothing.</summary>
    public static void SetRecords(this IDataRecordsServiceSetter records, ServerResponse response)
    {
        if (response is { IsSuccess: true, Data.Records: { } told })
        {
            records.SetRecords(told);
        }
    }
}
