using Client.Core;
using Client.Core.Records;
using Client.Server.Payloads;

namespace Client.Features.Account;

public sealed class CodeConfirmationData : BaseDataRecord
{
    public const string CodeConfirmationPopupAsset = "view_CodeConfirmationScreenPrefab";

    public override string GetJSONName() => "code_confirmation_data";
}

[RegisteredAs<ICodeConfirmationModule>]
public sealed class CodeConfirmationModule(BaseClient client)
    : AccountModule<CodeConfirmationData>(client), ICodeConfirmationModule, ICodeConfirmationModuleInternal
{
    private readonly OTPData _code = client.GetRecord<OTPData>();
    private Action _onReturn = null!;
    private Func<string, Action, Task<string?>> _onComplete = null!;

    public string Title { get; private set; } = string.Empty;

    public string CachedEmailAddress { get; private set; } = string.Empty;

    public DateTime NextCodeAt => _code.ExpiresAt;

    public bool HasMailbox => _client.Settings.ServerAddress.IsLoopback;

    public Task ShowCodeConfirmationWindow(string title, string email, Action onReturn, Func<string, Action, Task<string?>> onComplete)
    {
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

    public void OpenMailbox() => _client.Settings.Host.ShowFolder(Path.Combine(_client.Settings.DataFolder, "mailbox"));

    /// <summary>Each code has a window of its own.</summary>
    private async Task ShowWindow()
    {
        CloseScene();
        await OpenScreen<GBCodeConfirmationModule>(CodeConfirmationData.CodeConfirmationPopupAsset);
    }
}
