using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Server.Account;

/// <summary>Asks for an address to register with.</summary>
public sealed class GBRegisterModule : GBEmailWindow<IRegisterModuleInternal>
{
    [ViewPart] private readonly States _promise = null!;
    [ViewPart] private readonly Button _termsOfServiceButton = null!;
    [ViewPart] private readonly Button _privacyPolicyButton = null!;

    /// <summary>So long it may be seen going, in seconds.</summary>
    [ViewSetting] private readonly float _destructionDelay = 0.3f;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _promise.Show(_module.IsServerHere ? "here" : "anywhere");
        SubscribeToEvent<CloseGBRegisterModuleEvent>(_ => Close());
        _hideButton.Clicked += _module.HideRegisterWindow;
        _switchButton.Clicked += _module.SwitchToLogin;
        Lead(_termsOfServiceButton, _module.TermsOfServiceLink);
        Lead(_privacyPolicyButton, _module.PrivacyPolicyLink);
    }

    protected override IEnumerator<Wait> Hide()
    {
        SceneObject.GetComponent<Animator>().TrySetTrigger("Hide");
        yield return Wait.RealSeconds(_destructionDelay);
        SceneObject.Destroy();
    }

    private void Lead(Button button, string link)
    {
        button.SceneObject.SetActive(link.Length > 0);
        button.Clicked += () => _module.OpenLink(link);
    }
}
