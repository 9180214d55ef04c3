using Client.Core;
using Client.Core.Tools;
using Client.Server;
using Client.Server.Payloads;
using Client.Server.Session;
using Client.Ui.Screens;

namespace Client.Features.Account;

[RegisteredAs<ILoginModule>]
public sealed class LoginModule(BaseClient client) : EmailModule<LoginData>(client), ILoginModule, ILoginModuleInternal
{
    private const string LoginPopupAsset = "view_LoginScreenPrefab";

    [Neighbour] private readonly IRegisterModule _registration = null!;
    private GBLoginModule? _popup;

    protected override string CodeTitle => "Login";

    protected override bool IsOpened => _popup.IsOpen();

    public Task ShowLoginWindow(string source) => ShowWindow(source);

    public void SwitchToRegister()
    {
        CloseScene();
        _registration.ShowRegisterWindow(LoginSource).Forget();
    }

    protected override async Task OpenWindow() => _popup = await OpenScreen<GBLoginModule>(LoginPopupAsset);

    protected override PayloadData LoginWith(string email, string code) => new LoginWithEmailOTPPayloadData(
        email, code, Utils.ConvertApplicationVersionToDottedString(_client.Settings.Version));

    protected override async Task PostLoginReload()
    {
        await _session.CreateSession();
        ReportRegistration();

        // Somebody else's progress: nothing that is known of the player before may stay.
        _client.Restart();
    }

    // As for a registration: the game's own server knows nobody before it knows the code.
    protected override string Explain(ErrorData error, bool isCodeSent) => (error.Code, isCodeSent) switch
    {
        (1, _) => "Player Not Found",
        (3, true) => "Invalid code, please try again.",
        (-32602, false) => "Invalid email address.",
        var (code, _) => $"Login Failed with error code {code}",
    };
}
