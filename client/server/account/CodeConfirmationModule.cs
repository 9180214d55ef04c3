/*
 * Runs the window in which the player types the code sent by e-mail. The opener passes callbacks
 * for returning and completing, which wait in CodeConfirmationData until the window calls Return
 * or Confirm. SendNewCode asks the server for another code, and a timer under one fixed key counts
 * down to the code's expiry, calling OnTick to update the window.
 */
using Client.Core;
using Client.Core.Records;
using Client.Core.Timers;
using Client.Core.Tools;
using Client.Server.Payloads;
using Client.Ui.Screens;
using Scene.Objects;

namespace Client.Server.Account;

public sealed class CodeConfirmationData : BaseDataRecord
{
    public GBCodeConfirmationModule? Popup { get; set; }

    public string CachedOTP { get; set; } = string.Empty;

    public string CachedEmailAddress { get; set; } = string.Empty;

    public Action? OnReturn { get; set; }

    /// <summary>
    /// Does nothing until a window is opened, so Confirm can await it without a null check.
    /// </summary>
    public Func<Task> OnComplete { get; set; } = () => Task.CompletedTask;

    public override string GetJSONName() => "code_confirmation_data";
}

[RegisteredAs<ICodeConfirmationModule>]
public sealed class CodeConfirmationModule(BaseClient client)
    : AccountModule<CodeConfirmationData>(client), ICodeConfirmationModule, ICodeConfirmationModuleInternal, ITimerHandler
{
    private const string CodeConfirmationPopupAsset = "view_CodeConfirmationScreenPrefab";
    private const string ExpirationTimerKey = "otpCodeCooldown";

    private readonly OTPData _code = client.GetRecord<OTPData>();
    private readonly OneAtATime _opening = new();
    [Neighbour] private readonly IRegisterModule _registration = null!;
    [Neighbour] private readonly ITimerService _timers = null!;

    public string CachedOTPCode => _moduleData.CachedOTP;

    public string CachedEmailAddress => _moduleData.CachedEmailAddress;

    public string? Mailbox => _client.Settings.Mailbox;

    public Task ShowCodeConfirmationWindow(string title, string email, Action onReturn, Func<Task> onComplete, string errorText) =>
        _opening.Run(async () =>
        {
            if (_moduleData.Popup.IsOpen())
            {
                // The code that it asks for is on its way.
                return;
            }

            // The one before may still be seen going, and would take this one along.
            HideConfirmationWindow();
            (_moduleData.CachedEmailAddress, _moduleData.OnReturn, _moduleData.OnComplete) = (email, onReturn, onComplete);
            // The address and callbacks are stored before this await, so they are in place when
            // the window appears.
            _moduleData.Popup = await OpenScreen<GBCodeConfirmationModule>(CodeConfirmationPopupAsset);
            _moduleData.Popup.SetInfo(title, email, errorText);
            RefreshTimer();
        });

    /// <summary>
    /// The reference stays in Popup after this; OnTick notices that the window is gone and stops
    /// the timer.
    /// </summary>
    public void HideConfirmationWindow() => _moduleData.Popup?.SceneObject.Destroy();

    public Task Confirm(string code)
    {
        // Stored first, because OnComplete takes no argument and has to find the code through
        // CachedOTPCode.
        _moduleData.CachedOTP = code;
        return WhileLoading(_moduleData.Popup, _moduleData.OnComplete);
    }

    public void SendNewCode() => WhileLoading(_moduleData.Popup, async () =>
    {
        // Passes itself as the click handler, so the button of the connection popup asks for a
        // code again.
        if (await Ask(new CreateEmailOTPPayloadData(CachedEmailAddress), SendNewCode) is { } error)
        {
            _moduleData.Popup?.SetError($"New Code failed: {error.Message}");
        }

        // Comes after Ask has handed the answer to the record store, since the timer is set from
        // ExpiresAt. It also runs after an error.
        RefreshTimer();
    }).Forget();

    public void SwitchToRegister()
    {
        HideConfirmationWindow();
        _registration.ShowRegisterWindow(source: string.Empty).Forget();
    }

    /// <summary>
    /// Leaves the window open; closing it is up to the callback.
    /// </summary>
    public void Return() => _moduleData.OnReturn?.Invoke();

    /// <summary>Once a second, until there may be another code.</summary>
    public void OnTick()
    {
        var timer = _timers.GetTimer(ExpirationTimerKey);
        if (!_moduleData.Popup.IsAlive())
        {
            timer.Stop();
            return;
        }

        if (timer.IsDone)
        {
            timer.Stop();
            _moduleData.Popup.HideTimer();
        }
        else
        {
            _moduleData.Popup.ShowTimer();
        }

        _moduleData.Popup.UpdateTimerText(timer.TimeLeftToFormattedString());
    }

    /// <summary>
    /// Call it only when Mailbox is not null.
    /// </summary>
    public void OpenMailbox() => _client.Settings.Host.ShowFolder(Mailbox!);

    private void RefreshTimer()
    {
        _timers.GetTimer(ExpirationTimerKey).SetUp(_code.ExpiresAt.UtcDateTime).Subscribe(this).Start();
        _timers.Start();
        // Shows the right state at once instead of after the first second.
        OnTick();
    }
}
