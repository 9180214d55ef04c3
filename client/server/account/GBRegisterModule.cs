using Scene.Views;
using Scene.Widgets;

namespace Client.Server.Account;

/// <summary>Asks for an address to register with.</summary>
public sealed class GBRegisterModule : GBEmailWindow<IRegisterModuleInternal>
{
    [ViewPart] private readonly Button _termsOfServiceButton = null!;
    [ViewPart] private readonly Button _privacyPolicyButton = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<CloseGBRegisterModuleEvent>(_ => Close());
        _hideButton.Clicked += _module.HideRegisterWindow;
        _switchButton.Clicked += _module.SwitchToLogin;
        Lead(_termsOfServiceButton, _module.TermsOfServiceLink);
        Lead(_privacyPolicyButton, _module.PrivacyPolicyLink);
    }

    private void Lead(Button button, string link)
    {
        button.SceneObject.SetActive(link.Length > 0);
        button.Clicked += () => _module.OpenLink(link);
    }
}
