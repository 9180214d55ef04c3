using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Platform;
using Client.Server.Legal;
using Client.Server.Payloads;
using Client.Ui.Screens.Errors;

namespace Client.Server.Session;

public interface ISessionModuleInternal
{
    void OpenUrl(string? url);
}

public interface ICanQuit
{
    void QuitApplication();
}

/// <summary>
/// Gets the player a session: a device token, then a login token, then the session itself. Both tokens are kept, so most starts need
/// only the last step. Every failure ends in one popup whose button starts again.
/// </summary>
[RegisteredAs<ISessionModule>]
public sealed class SessionModule : BaseModule, ISessionModule, ISessionModuleInternal, ICanQuit, IApplicationFocusController
{
    private const string OpenedOnceKey = "AppAlreadyOpenedOnce";
    private const int TooManyCalls = 429;

    private readonly SessionData _session;
    private readonly SoccerIDData _device;
    private readonly LoginData _login;
    private readonly JourneyCheck _journey;
    private readonly string _version;
    private string? _refusedToken;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly ILegalModule _legal = null!;
    [Neighbour] private readonly IErrorUIModule _errorUI = null!;
    [Neighbour] private readonly IDeviceIdService _deviceIds = null!;

    public SessionModule(BaseClient client)
        : base(client)
    {
        _session = client.GetRecord<SessionData>();
        _device = client.GetRecord<SoccerIDData>();
        _login = client.GetRecord<LoginData>();
        _journey = new JourneyCheck(this, client.GetRecord<MessageDialogData>(), _assetService);
        _version = Utils.ConvertApplicationVersionToDottedString(PlatformUtils.ApplicationVersion);
        IsFirstTimeOpeningApp = !client.Preferences.HasKey(OpenedOnceKey);
        if (IsFirstTimeOpeningApp)
        {
            client.Preferences.SetInt(OpenedOnceKey, 1);
            client.Preferences.Save();
        }
    }

    public override bool IsModuleEnabled => _login.IsEnabled;

    public int DaysSinceJoined => _session.DaysSinceJoined;

    public string SegmentAnalyticData => string.Join(';', _session.Segment.Select(segment => $"{segment.Key}:{segment.Value}"));

    public bool IsFirstTimeOpeningApp { get; }

    public async Task CreateSession()
    {
        _session.IsConnected = false;
        try
        {
            if ((GetCachedSoccerID() ?? await GetServerSoccerId()) is { } deviceToken)
            {
                await CreateSession_Step2(deviceToken);
            }
        }
        catch (Exception failure) when (failure is not OperationCanceledException)
        {
            _client.Failures.Report(nameof(SessionModule), failure);
            ShowProblem(error: null);
        }
    }

    public string? GetCountry() => _session.Country;

    public string? GetRegion() => _session.Region;

    public string? GetPlayerID() => _session.PlayerId;

    public string? GetSessionToken() => _session.SessionToken;

    public string? GetSessionID() => _session.SessionId;

    public bool IsLoggedInAndConnected() => _session.IsConnected;

    public void ResetUserEmail() => _session.UserEmail = null;

    public void SaveLoginToken() => Keep(SessionData.LoginSaveKey, _login.LoginToken);

    public SegmentValue GetSegment(SegmentKey key) => new(_session.Segment.GetValueOrDefault(key.Value));

    public void OpenUrl(string? url) => _client.Settings.Host.OpenUrl(url);

    public void QuitApplication() => Utils.QuitGame(_client.Settings.Host);

    /// <summary>Who comes back after a long time gets a fresh client, if the server wants it so.</summary>
    public void OnApplicationFocus(bool hasFocus)
    {
        var now = _client.Time.GetUtcNow();
        if (hasFocus && now - _session.UnfocusTime > SessionData.ReloadSpan)
        {
            Reload();
        }

        _session.UnfocusTime = now;
    }

    private void Reload()
    {
        if (_session.ReloadType == SessionReloadType.Hard)
        {
            _client.Restart();
        }
    }

    private async Task CreateSession_Step2(string deviceToken)
    {
        if ((GetCachedLoginToken() ?? await GetServerLoginToken(deviceToken)) is { } loginToken)
        {
            await CreateSession_Step3(loginToken);
        }
    }

    private async Task CreateSession_Step3(string loginToken)
    {
        ServerResponse response;
        do
        {
            response = await Ask(new CreateSessionPayloadData(loginToken, _version, PlatformUtils.GetPlatform()));
        }
        while (response.Error is { } refusal && refusal == ServerErrors.MissingLegalUserConsent
            && await _legal.ShowTermsAndConditions(loginToken, refusal));

        if (!response.IsSuccess)
        {
            ShowProblem(response.Error, SessionData.LoginSaveKey);
            return;
        }

        _records.SetRecords(response);
        _session.IsConnected = await _journey.CheckJourney();
    }

    private string? GetCachedSoccerID()
    {
        if (_client.Preferences.GetString(SessionData.SoccerSaveKey) is not { Length: > 0 } kept)
        {
            return null;
        }

        _device.SetToken(kept);
        return kept;
    }

    /// <summary>None when there was a problem.</summary>
    private async Task<string?> GetServerSoccerId()
    {
        var response = await Ask(new GenerateDeviceTokenPayloadData());
        if (!response.IsSuccess)
        {
            ShowProblem(response.Error);
            return null;
        }

        _records.SetRecords(response);
        Keep(SessionData.SoccerSaveKey, _device.Id);
        return _device.Id.IsNullOrEmpty() ? null : _device.Id;
    }

    private string? GetCachedLoginToken()
    {
        if (_client.Preferences.GetString(SessionData.LoginSaveKey) is { Length: > 0 } kept)
        {
            _login.SetLoginToken(kept);
        }

        // The e-mail login leaves its token in the record.
        return _login.LoginToken.IsNullOrEmpty() ? null : _login.LoginToken;
    }

    /// <inheritdoc cref="GetServerSoccerId"/>
    private async Task<string?> GetServerLoginToken(string deviceToken)
    {
        var response = await Ask(new LoginWithDeviceTokenPayloadData(GenerateIdentifiersFor(deviceToken)));
        if (!response.IsSuccess)
        {
            ShowProblem(response.Error, SessionData.SoccerSaveKey);
            return null;
        }

        if (!await _journey.CheckJourney())
        {
            return null;
        }

        _records.SetRecords(response);
        SaveLoginToken();
        return _login.LoginToken.IsNullOrEmpty() ? null : _login.LoginToken;
    }

    private UserIdentifiers GenerateIdentifiersFor(string deviceToken)
    {
        var identifiers = new UserIdentifiers(deviceToken);
        var deviceId = _deviceIds.GetId();
        switch (PlatformUtils.GetPlatform())
        {
            case PlatformUtils.Android:
                identifiers.AndroidVendorID = deviceId;
                break;
            case PlatformUtils.IOS:
                identifiers.IOSVendorId = deviceId;
                break;
        }

        return identifiers;
    }

    private Task<ServerResponse> Ask(PayloadData payload) => _server.Send(new ServerRequest(payload) { ShowErrorPopup = false });

    /// <param name="error">What the server has said, if anything.</param>
    /// <param name="usedKey">Where the token is kept with which it was asked.</param>
    private void ShowProblem(ErrorData? error, string? usedKey = null)
    {
        var refusedKey = usedKey is not null && IsRefused(_client.Preferences.GetString(usedKey), error) ? usedKey : null;
        _errorUI.ShowErrorPopUp(
            error == ServerErrors.CannotSave ? ServerErrors.CannotSave : ServerErrors.SomethingWentWrong,
            () => RetryFlow(refusedKey)).Forget();
    }

    /// <summary>
    /// Not every server has a code of its own for a token that it does not know. It says the same thing twice then, and what it says is not
    /// about its own troubles, too many calls or documents.
    /// </summary>
    private bool IsRefused(string token, ErrorData? error)
    {
        var isAgain = token == _refusedToken;
        var isAboutToken = error is { IsFromServer: true, Code: not (0 or TooManyCalls or (>= 500 and < 600)) }
            && error != ServerErrors.InternalError && error != ServerErrors.MissingLegalUserConsent;
        _refusedToken = isAboutToken ? token : null;
        return error == ServerErrors.UnknownLogin || (isAgain && isAboutToken);
    }

    /// <param name="refusedKey">
    /// Where the token is kept that the server has refused. Others are not deleted: they alone lead back to the team.
    /// </param>
    private void RetryFlow(string? refusedKey)
    {
        _device.Clear();
        _login.Clear();
        _session.Clear();
        if (refusedKey is not null)
        {
            _client.Preferences.DeleteKey(refusedKey);
            _client.Preferences.Save();
        }

        CreateSession().Forget();
    }

    private void Keep(string key, string? token)
    {
        _client.Preferences.SetString(key, token ?? string.Empty);
        _client.Preferences.Save();
    }
}
