using Client.Core;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Platform;
using Client.Platform.Analytics;
using Client.Server.Payloads;

namespace Client.Server.Account;

/// <summary>An address, a code that the server sends there, and the server answers with a login.</summary>
public abstract class EmailModule<TData>(BaseClient client) : AccountModule<TData>(client), IEmailModuleInternal
    where TData : BaseDataRecord
{
    // Some servers say so only after the code, which proves that the address belongs to the player.
    protected const int PlayerNotFound = 1;
    protected const int EmailTaken = 7;

    private readonly OneAtATime _opening = new();
    [Neighbour] protected readonly ISessionModule _session = null!;
    [Neighbour] protected readonly ICodeConfirmationModule _codes = null!;
    [Neighbour] protected readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly ISingularService _attribution = null!;

    public bool IsServerHere => _client.Settings.Mailbox is not null;

    public abstract string? CachedEmail { get; protected set; }

    protected abstract string CodeTitle { get; }

    protected abstract IAccountWindow? Popup { get; }

    public Task CreateLoginOtp(string email)
    {
        CachedEmail = email;
        return WhileLoading(Popup, async () =>
        {
            if (await Ask(new CreateEmailOTPPayloadData(email), RetryCreateOtp) is { } error)
            {
                Popup?.SetError(Explain(error, isCodeSent: false));
            }
            else
            {
                await ShowConfirmationCodeWindow(errorText: string.Empty);
            }
        });
    }

    /// <summary>One window at a time: what has been typed into it stays.</summary>
    protected Task ShowWindow(Func<Task> open) => Popup is { IsOpen: true } ? Task.CompletedTask : _opening.Run(open);

    protected abstract Task ShowAddressWindow();

    protected abstract void HideAddressWindow();

    protected abstract PayloadData LoginWith(string email, string code);

    /// <summary>The server has taken the code.</summary>
    protected abstract Task PostLoginReload();

    /// <summary>Why there is no code, or why it does not do.</summary>
    protected abstract string Explain(ErrorData error, bool isCodeSent);

    /// <summary>Tells the attribution that the address and the player belong together.</summary>
    protected void ReportRegisterComplete() => _attribution.TrackEvent(
        "sng_complete_registration", new Dictionary<string, object> { ["sng_attr_email"] = CachedEmail ?? string.Empty });

    // Also when a code was on its way: it holds for a while, and then there is a new one.
    private void RetryCreateOtp() => CreateLoginOtp(CachedEmail!).Forget();

    private async Task ShowConfirmationCodeWindow(string errorText)
    {
        await _codes.ShowCodeConfirmationWindow(CodeTitle, CachedEmail!, () => ShowAddressWindow().Forget(), OnOTPFilled, errorText);
        HideAddressWindow();
    }

    private async Task OnOTPFilled()
    {
        // The window may still ask for the code of another address than the one that was typed last.
        if (await Ask(LoginWith(_codes.CachedEmailAddress, _codes.CachedOTPCode), RetryCreateOtp) is { } error)
        {
            // An open window keeps what it says.
            _codes.HideConfirmationWindow();
            if (error.Code is PlayerNotFound or EmailTaken)
            {
                // The code has done its work. Only another address can help.
                await ShowAddressWindow();
                Popup?.SetError(Explain(error, isCodeSent: false));
                return;
            }

            await ShowConfirmationCodeWindow(Explain(error, isCodeSent: true));
            return;
        }

        _session.SaveLoginToken();
        await PostLoginReload();
    }
}
