/*
 * Takes a request to the server and turns what comes back, or the lack of it, into a
 * ServerResponse. Send completes the address and headers, tells the listeners and hands over to
 * Exchange, which serializes the body and lets TryUntilDeadline repeat it through the current
 * IServerService. Succeed then reads the body, or Fail builds an error from the last try. A
 * ConnectionPopup belongs to one send, while the timeouts, host address and counters in the
 * module's data are shared by all sends.
 */
using System.Text;
using Client.Core;
using Client.Core.Logging;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Platform;
using Client.Ui.Screens.Errors;

namespace Client.Server;

/// <summary>
/// Sends every request with its tries, timeouts and popup, and always comes back with an answer: a connection that fails is an error in
/// it, never an exception for the caller. Storing the answer's records is the caller's part.
/// </summary>
[RegisteredAs<IServerModule>]
public sealed class ServerModule(BaseClient client) : BaseModule<ServerData>(client), IServerModule
{
    /// <summary>
    /// Called one after another in the order of registration. A listener must not register another
    /// during a call, since List.ForEach throws when its list changes.
    /// </summary>
    private readonly List<IReceiveRequestStatusUpdates> _listeners = [];
    [Neighbour] private readonly ISerializerService _serializer = null!;
    [Neighbour] private readonly IFirebaseCrashlyticsService _crashReporter = null!;
    [Neighbour] private readonly IErrorUIModule _errorUI = null!;
    [Neighbour] private readonly IEnvironmentService _environment = null!;

    /// <summary>
    /// Has to run before the first request without an address of its own, because Send takes
    /// HostURL from here.
    /// </summary>
    public override void OnInit() => _moduleData.HostURL = _environment.GetEnvironmentServiceData().ServerAddress;

    public void ReceiveRequestsStatusUpdates(IReceiveRequestStatusUpdates listener) => _listeners.Add(listener);

    /// <summary>
    /// The payload itself is the body. This method is not async, so a missing payload throws at the
    /// call and not through the task.
    /// </summary>
    public Task<ServerResponse> Send(ServerRequest request, Action? onErrorClick = null) =>
        Send(request, request.PayloadData ?? throw new ArgumentException("A request needs a payload."), onErrorClick);

    public async Task<ServerResponse> Send(ServerRequest request, object body, Action? onErrorClick = null)
    {
        if (request.URL.IsNullOrEmpty())
        {
            // Written into the request, as are the headers below. A request object that is sent
            // again keeps its address, token and idempotency key, so a new call needs a new
            // object.
            request.URL = _moduleData.HostURL;
        }

        // Looked up for each send, so that the token is the session's present one. Without a
        // session module or token there is no Authorization header.
        AddHeadersFor(request, _client.Modules.Find<ISessionModule>()?.GetSessionToken());
        NotifyRequestSent(request);
        var data = await Exchange(request, body, onErrorClick);
        NotifyResponseWebDataBuilt(request, data);
        return new ServerResponse(data);
    }

    protected override Task OnGameLoadedAndInitialised()
    {
        if (_moduleData.CommunicationType != CommunicationType.Default)
        {
            // Default leaves the registered transport in place; other values swap it here, once
            // the game is loaded. Requests sent earlier have used the registered one.
            _client.Services.Replace<IServerService>(CreateTransport(_moduleData.CommunicationType));
        }

        return Task.CompletedTask;
    }

    private HttpTransport CreateTransport(CommunicationType type) => type switch
    {
        CommunicationType.EngineWebRequest => new ServerServiceWebRequest(_client),
        CommunicationType.HttpClientStatic => new ServerServiceClientStatic(_client),
        CommunicationType.HttpClientInstance => new ServerServiceClientInstance(_client),
        CommunicationType.Socket => throw new NotImplementedException("No Socket Communication"),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "No such transport"),
    };

    private static void AddHeadersFor(ServerRequest request, string? sessionToken)
    {
        // A header that the caller has set wins.
        if (sessionToken is not null)
        {
            request.Headers.TryAdd("Authorization", ServerData.AuthorizationTokenValuePrefix + sessionToken);
        }

        if (request.SecureRetries)
        {
            // Made once, before the first try. A key made inside the loop would differ from try to
            // try, and the server would take each repetition for a new call.
            request.Headers.TryAdd(ServerData.IdempotencyKey, Guid.NewGuid().ToString());
        }

        request.Headers.TryAdd("Content-Type", ServerData.JsonContentType);
    }

    private void NotifyRequestSent(ServerRequest request) => _listeners.ForEach(listener => listener.OnRequestSent(request));

    /// <summary>
    /// Raised for a try that succeeded, not for failed ones. A listener may thus see a request sent
    /// and its data built with no response in between.
    /// </summary>
    private void NotifyResponseForRequestReceived(ServerRequest request, Response response) =>
        _listeners.ForEach(listener => listener.OnRequestResponseReceived(request, response));

    private void NotifyResponseWebDataBuilt(ServerRequest request, ResponseWebData data) =>
        _listeners.ForEach(listener => listener.OnRequestResponseWebDataBuilt(request, data));

    private async Task<ResponseWebData> Exchange(ServerRequest request, object body, Action? onErrorClick)
    {
        var popup = new ConnectionPopup(_errorUI, onErrorClick, GetFullTimeout(request.TimeoutStrategy));
        try
        {
            var bytes = Encoding.UTF8.GetBytes(_serializer.SerializeJson(body, withTypeHandling: false));
            if (!request.IgnoreConnectionError)
            {
                // One second more than the first try may take: 4 + 1 = 5 seconds for short
                // timeouts, 10 + 1 = 11 for long ones. A call that answers in its first try shows
                // no popup.
                popup.TimeoutConnectionPopupRoutine(GetTimeoutArray(request.TimeoutStrategy)[0] + 1, _client.Time).Forget();
            }

            var last = await TryUntilDeadline(request, bytes, popup);
            popup.StopWaiting();
            // True for a missing response as well as for one with an error text, so below this
            // block last is a successful answer.
            if (last is not { ErrorText: null })
            {
                return Fail(request, last, popup);
            }

            var data = Succeed(last);
            if (data.Error == ServerErrors.CannotSave && request is { ShowErrorPopup: true, IgnoreConnectionError: false })
            {
                // Only the player can make room on the disk, so they are told here. All other errors are for the caller to deal with.
                _errorUI.ShowErrorPopUp(ServerErrors.CannotSave).Forget();
            }

            return data;
        }
        catch (Exception failure)
        {
            popup.StopWaiting();
            LogService.LogError($"Server response error: {failure.Message}", LogData.Network);
            _crashReporter.ReportException($"{request.PayloadData?.MethodName}: {failure}");
            // Exceptions from serializing, sending or reading the answer end here. The error is
            // made by the client, so IsFromServer is false and the server may have done the work
            // all the same.
            return new ResponseWebData(records: null, ServerErrors.NoInternetConnection);
        }
    }

    /// <summary>The answer, or how the last try failed; none when there was not even one.</summary>
    private async Task<Response?> TryUntilDeadline(ServerRequest request, byte[] body, ConnectionPopup popup)
    {
        // Not a neighbour: this module itself may have replaced it after the start.
        var transport = _client.Services.Get<IServerService>();
        var timeouts = GetTimeoutArray(request.TimeoutStrategy);
        var start = _client.Time.GetTimestamp();
        var deadline = TimeSpan.FromSeconds(GetFullTimeout(request.TimeoutStrategy));
        // The smaller length keeps the index inside both lists. With three timeouts it is 2; with
        // none it is -1, the loop does not run and the result is null.
        var lastTry = Math.Min(_moduleData.RetryCount, timeouts.Length) - 1;
        Response? response = null;
        // The index moves at the end of the body, not here, because a missing connection repeats
        // the same slot. The deadline is the sum of the timeouts, 4 + 8 + 12 = 24 seconds, and is
        // checked only before a try, so one that began at 23 seconds may end after it.
        for (var index = 0; index <= lastTry && _client.Time.GetElapsedTime(start) < deadline;)
        {
            var tryStart = _client.Time.GetTimestamp();
            response = await transport.Send(request.URL, body, timeouts[index], request.Headers);
            // Comes before listeners and popup are touched. Once the client's lifetime is over,
            // this await does not return.
            await StopWhenEnded();
            if (response.ErrorText is null)
            {
                NotifyResponseForRequestReceived(request, response);
                popup.HideErrorWindow();
                return response;
            }

            if (response.Result == WebRequestResult.ConnectionError)
            {
                // Half a second by default, then the same index again: being offline uses up time
                // but no slot.
                await Task.Delay(TimeSpan.FromSeconds(_moduleData.RetryTimeout), _client.Time);
                continue;
            }

            // A try fills its slot, so that a server in trouble is not asked faster and faster.
            var rest = TimeSpan.FromSeconds(timeouts[index]) - _client.Time.GetElapsedTime(tryStart);
            // A failure after 1 second in the 8-second slot waits 7 more. After a timeout nothing,
            // or nearly nothing, is left to wait.
            if (rest > TimeSpan.Zero)
            {
                await Task.Delay(rest, _client.Time);
            }

            index = Math.Min(index + 1, lastTry);
        }

        return response;
    }

    private ResponseWebData Succeed(Response response)
    {
        var data = _serializer.DeserializeJson<ResponseWebData>(response.ResponseText ?? string.Empty)
            ?? throw new InvalidDataException("The server answered with nothing.");
        // Counted after reading, so an unreadable answer stays out of the average. The duration is
        // that of the successful try alone, without the failed ones before it.
        _moduleData.RequestAmounts++;
        _moduleData.RequestFullRoundTripTimeTotal += response.Duration.TotalSeconds;
        return data;
    }

    private ResponseWebData Fail(ServerRequest request, Response? last, ConnectionPopup popup)
    {
        _crashReporter.ReportException(last?.ErrorText ?? "Connection error with no response");
        if (request is { ShowErrorPopup: true, IgnoreConnectionError: false })
        {
            popup.ShowErrorWindow(withOkButton: true);
        }
        else
        {
            popup.HideErrorWindow();
        }

        _moduleData.FailCount++;
        // The code is the HTTP status or what the transport put in its place, not a code from the
        // server's JSON.
        var error = last is null ? ServerErrors.SomethingWentWrong : new ErrorData(last.ResultCode, last.ErrorText);
        return new ResponseWebData(records: null, error);
    }

    // An answer that arrives after the client was replaced must not wake the old one.
    private Task StopWhenEnded() =>
        _client.Lifetime.IsCancellationRequested ? Task.Delay(Timeout.InfiniteTimeSpan, _client.Time) : Task.CompletedTask;

    private int GetFullTimeout(TimeoutStrategy strategy) =>
        strategy == TimeoutStrategy.Short ? _moduleData.FullShortTimeout : _moduleData.FullLongTimeout;

    private int[] GetTimeoutArray(TimeoutStrategy strategy) =>
        strategy == TimeoutStrategy.Short ? _moduleData.ShortTimeout : _moduleData.LongTimeout;

    /// <summary>The popup "no connection" on behalf of one send, with that send's own click handler.</summary>
    private sealed class ConnectionPopup(IErrorUIModule errorUI, Action? onClick, float fullTimeout)
    {
        private readonly CancellationTokenSource _waiting = new();

        /// <summary>Says that it takes long, if it does.</summary>
        public async Task TimeoutConnectionPopupRoutine(int seconds, TimeProvider time)
        {
            // StopWaiting cancels this delay, which then throws, so the popup is not shown for a
            // call that has ended.
            await Task.Delay(TimeSpan.FromSeconds(seconds), time, _waiting.Token);
            ShowErrorWindow(withOkButton: false);
        }

        /// <summary>
        /// May be called twice, as when reading the answer throws after the first call; a second
        /// Cancel does nothing.
        /// </summary>
        public void StopWaiting() => _waiting.Cancel();

        public void ShowErrorWindow(bool withOkButton) =>
            errorUI.ShowErrorPopUp(ServerErrors.NoInternetConnection, onClick, fullTimeout, withOkButton).Forget();

        /// <summary>
        /// Finds the popup by its error and not by this send, so it can also close one that another
        /// send has opened.
        /// </summary>
        public void HideErrorWindow() => errorUI.HideErrorPopUp(ServerErrors.NoInternetConnection);
    }
}
