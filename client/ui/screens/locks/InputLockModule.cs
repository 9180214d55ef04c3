using Client.Core;
using Client.Core.Tools;
using Client.Match.Presentation.Cameras;
using Client.Server;

namespace Client.Ui.Screens.Locks;

[RegisteredAs<IInputLockModule>]
public sealed class InputLockModule(BaseClient client)
    : BaseModule<InputLockData>(client), IInputLockModule, IInputLockModuleInternal, IReceiveRequestStatusUpdates
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    private bool _isSet;
    private int _takenCount;
    private int _requestCount;

    public bool IsLocked => _moduleData.IsLocked;

    public bool IsServerAsked => _requestCount > 0;

    public override void OnInit() => _server.ReceiveRequestsStatusUpdates(this);

    public void SetLock(bool isLocked)
    {
        _isSet = isLocked;
        Apply();
    }

    public IDisposable Take()
    {
        _takenCount++;
        Apply();
        return new Taken(() =>
        {
            _takenCount--;
            Apply();
        });
    }

    void IReceiveRequestStatusUpdates.OnRequestSent(ServerRequest request) => _requestCount++;

    void IReceiveRequestStatusUpdates.OnRequestResponseReceived(ServerRequest request, Response response)
    {
    }

    void IReceiveRequestStatusUpdates.OnRequestResponseWebDataBuilt(ServerRequest request, ResponseWebData data) => _requestCount--;

    protected override async Task OnGameLoadedAndInitialised()
    {
        await _uiCamera.CreateScreen<GBInputLockModule>(InputLockData.InputLockRoot, this);
        SetLock(isLocked: false);
    }

    private void Apply()
    {
        var isLocked = _isSet || _takenCount > 0;
        Broadcaster.Broadcast(new SetMetaInputLockEvent(isLocked));
        _moduleData.IsLocked = isLocked;
    }
}
