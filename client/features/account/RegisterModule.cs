using Client.Core;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Lobby;
using Client.Features.Settings;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens;

namespace Client.Features.Account;

public sealed class RegisterData : BaseDataRecord
{
    public override string GetJSONName() => "register_data";
}

[RegisteredAs<IRegisterModule>]
public sealed class RegisterModule(BaseClient client) : EmailModule<RegisterData>(client), IRegisterModule, IRegisterModuleInternal
{
    private const string RegisterPopupAsset = "view_RegisterScreenPrefab";

    private readonly SettingsData _links = client.GetRecord<SettingsData>();
    [Neighbour] private readonly ILoginModule _login = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    private GBRegisterModule? _popup;

    public string TermsOfServiceLink => _links.TermsOfUseLink;

    public string PrivacyPolicyLink => _links.PrivacyPolicyLink;

    protected override string CodeTitle => "Create an Account";

    protected override bool IsOpened => _popup.IsOpen();

    public Task ShowRegisterWindow(string source) => ShowWindow(source);

    public void SwitchToLogin()
    {
        _login.ShowLoginWindow(LoginSource).Forget();
        CloseScene();
    }

    public void OpenLink(string link) => _client.Settings.Host.OpenUrl(link);

    protected override async Task OpenWindow() => _popup = await OpenScreen<GBRegisterModule>(RegisterPopupAsset);

    protected override PayloadData LoginWith(string email, string code) => new AttachEmailPayloadData(code, email);

    protected override async Task PostLoginReload()
    {
        await _session.CreateSession();
        await _flows.Create<ReloadLobbyFlow>().ExecuteAsync();
        ReportRegistration();
    }

    // Whose an address is, some servers only say when the code proves that it is the player's.
    protected override string Explain(ErrorData error, bool isCodeSent) => (error.Code, isCodeSent) switch
    {
        (3, true) => "Invalid code, please try again.",
        (7, _) => "Email already registered",
        (-32602, false) => "Invalid Email Address",
        (var code, true) => $"Attaching email Failed with error code {code}",
        (var code, false) => $"Register Failed with error code {code}",
    };
}
