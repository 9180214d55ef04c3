using Client.Server;

namespace Tests.Client;

/// <summary>Counts a call when the server has done its work, and again when the client hears of it.</summary>
internal sealed class CallCount : IReceiveRequestStatusUpdates
{
    public int Count { get; private set; }

    public void OnRequestSent(ServerRequest request) => Count++;

    public void OnRequestResponseReceived(ServerRequest request, Response response) => Count++;

    public void OnRequestResponseWebDataBuilt(ServerRequest request, ResponseWebData data)
    {
    }
}
