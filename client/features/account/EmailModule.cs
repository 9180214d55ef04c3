using Client.Core;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Platform;
using Client.Platform.Analytics;
using Client.Server;
using Client.Server.Payloads;
using Client.Server.Session;

namespace Client.Features.Account;

/// <summary>An address, a code that the server sends there, and the server answers with a login.</summary>
public abstract class EmailModule<TData>(BaseClient client) : AccountModule<TData>(client), IEmailModuleInternal
    where TData : BaseDataRecord
{
    private readonly LoginData _login = client.GetRecord<LoginData>();
    private readonly OneAtATime _opening = new();
    [Neighbour] protected readonly ISessionModule _session = null!;
    [Neighbour] protected readonly ICodeConfirmationModule _codes = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly ISingularService _attribution = null!;

    public string CachedEmail => _login.CachedEmail ?? string.Empty;

    /// <summary>From where the player came.</summary>
    protected string LoginSource { get; private set; } = "Unknown";

    protected abstract string CodeTitle { get; }

    protected abstract bool IsOpened { get; }

    public async Task<string?> CreateLoginOtp(string email, Action tryAgain)
    {
        _login.CachedEmail = email;
        if (await Ask(new CreateEmailOTPPayloadData(email), tryAgain) is { } error)
        {
            return Explain(error, isCodeSent: false);
        }

        await _codes.ShowCodeConfirmationWindow(CodeTitle, email, onReturn: () => ShowWindow(LoginSource).Forget(), OnOTPFilled);
        CloseScene();
        return null;
    }

    /// <summary>One window at a time: what has been typed into it stays.</summary>
    protected Task ShowWindow(string source)
    {
        LoginSource = source.Length > 0 ? source : LoginSource;
        return IsOpened ? Task.CompletedTask : _opening.Run(OpenWindow);
    }

    protected abstract Task OpenWindow();

    protected abstract PayloadData LoginWith(string email, string code);

    /// <summary>The server has taken the code.</summary>
    protected abstract Task PostLoginReload();

    /// <summary>Why there is no code, or why it does not do.</summary>
    protected abstract string Explain(ErrorData error, bool isCodeSent);

    /// <summary>Tells the reports that the address and the player belong together.</summary>
    protected void ReportRegistration()
    {
        // A login has made another player of this one.
        _attribution.SetUserID(_session.GetPlayerID());
        _analytics.SetUserID(_session.GetPlayerID());
        var attributes = new Dictionary<string, object> { ["sng_attr_email"] = _codes.CachedEmailAddress };
        _attribution.TrackEvent("sng_complete_registration", attributes);
        _analytics.Track(new RegistrationCompleteAnalyticEvent());
    }

    private async Task<string?> OnOTPFilled(Action tryAgain)
    {
        // The window may still ask for the code of another address than the one that was typed last.
        if (await Ask(LoginWith(_codes.CachedEmailAddress, _codes.CachedOTPCode), tryAgain) is { } error)
        {
            return Explain(error, isCodeSent: true);
        }

        _session.SaveLoginToken();
        await PostLoginReload();
        return null;
    }
}
