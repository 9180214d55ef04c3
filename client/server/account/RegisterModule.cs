using Client.Core;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Lobby;
using Client.Platform.Analytics;
using Client.Server.Legal;
using Client.Server.Payloads;

namespace Client.Server.Account;

public sealed class RegisterData : BaseDataRecord
{
    public GBRegisterModule? Popup { get; set; }

    /// <summary>The address of the current attempt.</summary>
    public string? CachedEmail { get; set; }

    /// <summary>From where the player came.</summary>
    public string RegisterationSource { get; set; } = string.Empty;

    public override string GetJSONName() => "register_data";
}

public sealed record CloseGBRegisterModuleEvent;

[RegisteredAs<IRegisterModule>]
public sealed class RegisterModule(BaseClient client) : EmailModule<RegisterData>(client), IRegisterModule, IRegisterModuleInternal
{
    private const string LoginPopupAsset = "view_RegisterScreenPrefab";

    private readonly LegalData _links = client.GetRecord<LegalData>();
    [Neighbour] private readonly ILoginModule _login = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;

    public string TermsOfServiceLink => _links.TermsOfUseURL;

    public string PrivacyPolicyLink => _links.PrivacyPolicyURL;

    public override string? CachedEmail { get => _moduleData.CachedEmail; protected set => _moduleData.CachedEmail = value; }

    protected override string CodeTitle => "Create an Account";

    protected override IAccountWindow? Popup => _moduleData.Popup;

    public Task ShowRegisterWindow(string source)
    {
        _moduleData.RegisterationSource = source.Length > 0 ? source : _moduleData.RegisterationSource;
        return ShowWindow(async () => _moduleData.Popup = await OpenScreen<GBRegisterModule>(LoginPopupAsset));
    }

    public void HideRegisterWindow() => Broadcaster.Broadcast(new CloseGBRegisterModuleEvent());

    public void SwitchToLogin()
    {
        _login.ShowLoginWindow(_moduleData.RegisterationSource).Forget();
        HideRegisterWindow();
    }

    public void OpenLink(string link) => _client.Settings.Host.OpenUrl(link);

    protected override Task ShowAddressWindow() => ShowRegisterWindow(source: string.Empty);

    protected override void HideAddressWindow() => HideRegisterWindow();

    protected override PayloadData LoginWith(string email, string code) => new AttachEmailPayloadData(code, email);

    protected override async Task PostLoginReload()
    {
        await _session.CreateSession();
        await _flows.Create<ReloadLobbyFlow>().ExecuteAsync();
        ReportRegisterComplete();
        ShowRegisterCompleteWindow();
    }

    protected override string Explain(ErrorData error, bool isCodeSent) => (error.Code, isCodeSent) switch
    {
        (3, true) => "Invalid code, please try again.",
        (EmailTaken, false) => "Email already registered",
        (-32602, false) => "Invalid Email Address",
        (var code, true) => $"Attaching email Failed with error code {code}",
        (var code, false) => $"Register Failed with error code {code}",
    };

    private void ShowRegisterCompleteWindow()
    {
        HideRegisterWindow();

        // It would go on asking for a code that has done its work.
        _codes.HideConfirmationWindow();
        _analytics.Track(new RegistrationCompleteAnalyticEvent());
    }
}
