namespace Client.Server.Account;

/// <summary>Asks for the address of an account.</summary>
public sealed class GBLoginModule : GBEmailWindow<ILoginModuleInternal>
{
    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _hideButton.Clicked += _module.HideLoginWindow;
        _switchButton.Clicked += _module.SwitchToRegister;
    }
}
