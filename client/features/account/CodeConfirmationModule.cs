using Client.Core;
using Client.Core.Records;
using Client.Core.Timers;
using Client.Core.Tools;
using Client.Server.Payloads;
using Client.Ui.Screens;
using Newtonsoft.Json;
using Scene.Objects;

namespace Client.Features.Account;

public sealed class CodeConfirmationData : BaseDataRecord
{
    public const string CodeConfirmationPopupAsset = "view_CodeConfirmationScreenPrefab";

    [JsonIgnore]
    public string CachedOTP { get; set; } = string.Empty;

    [JsonIgnore]
    public string CachedEmailAddress { get; set; } = string.Empty;

    public override string GetJSONName() => "code_confirmation_data";
}

/// <param name="TimeLeft">Until there may be another code; none when there may be one now.</param>
public sealed record UpdateCodeTimerEvent(string? TimeLeft);

[RegisteredAs<ICodeConfirmationModule>]
public sealed class CodeConfirmationModule(BaseClient client)
    : AccountModule<CodeConfirmationData>(client), ICodeConfirmationModule, ICodeConfirmationModuleInternal, ITimerHandler
{
    private const string ExpirationTimerKey = "otpCodeCooldown";

    private readonly OTPData _code = client.GetRecord<OTPData>();
    private readonly OneAtATime _opening = new();
    [Neighbour] private readonly IRegisterModule _registration = null!;
    [Neighbour] private readonly ITimerService _timers = null!;
    private GBCodeConfirmationModule? _popup;
    private Action _onReturn = null!;
    private Func<Action, Task<string?>> _onComplete = null!;

    public string Title { get; private set; } = string.Empty;

    public string CachedOTPCode => _moduleData.CachedOTP;

    public string CachedEmailAddress => _moduleData.CachedEmailAddress;

    public bool HasMailbox => _client.Settings.ServerAddress.IsLoopback;

    public Task ShowCodeConfirmationWindow(string title, string email, Action onReturn, Func<Action, Task<string?>> onComplete) =>
        _opening.Run(async () =>
        {
            if (_popup.IsOpen())
            {
                // The code that it asks for is on its way.
                return;
            }

            (Title, _moduleData.CachedEmailAddress, _onReturn, _onComplete) = (title, email, onReturn, onComplete);
            _popup = await OpenScreen<GBCodeConfirmationModule>(CodeConfirmationData.CodeConfirmationPopupAsset);
            RefreshTimer();
        });

    public void HideConfirmationWindow() => CloseScene();

    public Task<string?> Confirm(string code, Action tryAgain)
    {
        _moduleData.CachedOTP = code;
        return _onComplete(tryAgain);
    }

    public async Task<string?> SendNewCode(Action tryAgain)
    {
        var error = await Ask(new CreateEmailOTPPayloadData(CachedEmailAddress), tryAgain);
        RefreshTimer();
        return error is null ? null : $"New Code failed: {error.Message}";
    }

    public void SwitchToRegister()
    {
        CloseScene();
        _registration.ShowRegisterWindow(source: string.Empty).Forget();
    }

    public void Return()
    {
        CloseScene();
        _onReturn();
    }

    /// <summary>Once a second, until there may be another code.</summary>
    public void OnTick()
    {
        var timer = _timers.GetTimer(ExpirationTimerKey);
        if (timer.IsDone || !_popup.IsAlive())
        {
            timer.Stop();
        }

        Broadcaster.Broadcast(new UpdateCodeTimerEvent(timer.IsDone ? null : timer.TimeLeftToFormattedString()));
    }

    public void OpenMailbox() => _client.Settings.Host.ShowFolder(Path.Combine(_client.Settings.DataFolder, "mailbox"));

    private void RefreshTimer()
    {
        _timers.GetTimer(ExpirationTimerKey).SetUp(_code.ExpiresAt.UtcDateTime).Subscribe(this).Start();
        _timers.Start();
        OnTick();
    }
}
