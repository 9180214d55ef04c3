using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Rewards.PersonalOffer;
using Client.Platform.Analytics;
using Client.Server.Payloads;
using Client.Server.Session;

namespace Client.Server.Account;

[RegisteredAs<ILoginModule>]
public sealed class LoginModule(BaseClient client) : EmailModule<LoginData>(client), ILoginModule, ILoginModuleInternal
{
    private const string LoginPopupAsset = "view_LoginScreenPrefab";

    private readonly PersonalOfferData _offers = client.GetRecord<PersonalOfferData>();
    [Neighbour] private readonly IRegisterModule _registration = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;

    public override string? CachedEmail { get => _moduleData.CachedEmail; protected set => _moduleData.CachedEmail = value; }

    protected override string CodeTitle => "Login";

    protected override IAccountWindow? Popup => _moduleData.Popup;

    public Task ShowLoginWindow(string source)
    {
        _moduleData.LoginSource = source.Length > 0 ? source : _moduleData.LoginSource;
        return ShowWindow(async () =>
        {
            // The one before may still be seen going, and would take this one along.
            HideLoginWindow();
            _moduleData.Popup = await OpenScreen<GBLoginModule>(LoginPopupAsset);
        });
    }

    public void HideLoginWindow() => _moduleData.Popup?.SceneObject.Destroy();

    public void SwitchToRegister()
    {
        HideLoginWindow();
        _registration.ShowRegisterWindow(_moduleData.LoginSource).Forget();
    }

    protected override Task ShowAddressWindow() => ShowLoginWindow(source: string.Empty);

    protected override void HideAddressWindow() => HideLoginWindow();

    protected override PayloadData LoginWith(string email, string code) => new LoginWithEmailOTPPayloadData(email, code);

    protected override async Task PostLoginReload()
    {
        await _session.CreateSession();
        _offers.Forget();
        await _flows.Create<ReloadLobbyFlow>().ExecuteAsync();
        _codes.HideConfirmationWindow();

        // The player may have gone back to it while the code was checked.
        HideLoginWindow();
        ReportRegisterComplete();
        _analytics.Track(new RegistrationCompleteAnalyticEvent());
    }

    protected override string Explain(ErrorData error, bool isCodeSent) => (error.Code, isCodeSent) switch
    {
        (PlayerNotFound, false) => "Player Not Found",
        (3, true) => "Invalid code, please try again.",
        (-32602, false) => "Invalid email address.",
        var (code, _) => $"Login Failed with error code {code}",
    };
}
