using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;

namespace Client.Server.Account;

/// <summary>Asks for the address of an account.</summary>
public sealed class GBLoginModule : GBEmailWindow<ILoginModuleInternal>
{
    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _hideButton.Clicked += Close;
        _switchButton.Clicked += _module.SwitchToRegister;
    }

    protected override IEnumerator<Wait> Hide()
    {
        yield return Wait.For(SceneObject.GetComponent<Animator>().PlayToEnd("Hide"));
        _module.HideLoginWindow();
    }
}
