using Client.Core;
using Client.Core.Records;
using Client.Core.Timers;
using Client.Server.Payloads;
using Scene.Objects;

namespace Client.Features.Account;

public sealed class CodeConfirmationData : BaseDataRecord
{
    public const string CodeConfirmationPopupAsset = "view_CodeConfirmationScreenPrefab";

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
    [Neighbour] private readonly ITimerService _timers = null!;
    private GBCodeConfirmationModule? _popup;
    private Action _onReturn = null!;
    private Func<string, Action, Task<string?>> _onComplete = null!;

    public string Title { get; private set; } = string.Empty;

    public string CachedEmailAddress { get; private set; } = string.Empty;

    public bool HasMailbox => _client.Settings.ServerAddress.IsLoopback;

    public Task ShowCodeConfirmationWindow(string title, string email, Action onReturn, Func<string, Action, Task<string?>> onComplete)
    {
        if (_popup.IsAlive() && !_popup.IsClosing)
        {
            // The code that it asks for is on its way.
            return Task.CompletedTask;
        }

        (Title, CachedEmailAddress, _onReturn, _onComplete) = (title, email, onReturn, onComplete);
        return ShowWindow();
    }

    public void HideConfirmationWindow() => CloseScene();

    public Task<string?> Confirm(string code, Action tryAgain) => _onComplete(code, tryAgain);

    public async Task<string?> SendNewCode(Action tryAgain)
    {
        if (await Ask(new CreateEmailOTPPayloadData(CachedEmailAddress), tryAgain) is { } error)
        {
            return $"New Code failed: {error.Message}";
        }

        await ShowWindow();
        return null;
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

    /// <summary>Each code has a window of its own.</summary>
    private async Task ShowWindow()
    {
        CloseScene();
        _popup = await OpenScreen<GBCodeConfirmationModule>(CodeConfirmationData.CodeConfirmationPopupAsset);
        _timers.GetTimer(ExpirationTimerKey).SetUp(_code.ExpiresAt).Subscribe(this).Start();
        _timers.Start();
        OnTick();
    }
}
