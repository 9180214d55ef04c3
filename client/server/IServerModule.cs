namespace Client.Server;

/// <summary>The one road to the game server.</summary>
public interface IServerModule
{
    /// <summary>Never fails: what went wrong stands in the answer.</summary>
    Task<ServerResponse> Send(ServerRequest request, Action? onErrorClick = null);

    Task<ServerResponse> Send(ServerRequest request, object body, Action? onErrorClick = null);

    void ReceiveRequestsStatusUpdates(IReceiveRequestStatusUpdates listener);
}

/// <summary>Follows the requests on their way.</summary>
public interface IReceiveRequestStatusUpdates
{
    void OnRequestSent(ServerRequest request);

    void OnRequestResponseReceived(ServerRequest request, Response response);

    void OnRequestResponseWebDataBuilt(ServerRequest request, ResponseWebData data);
}
