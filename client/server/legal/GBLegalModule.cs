using Client.Core;
using Scene.Views;
using Scene.Widgets;

namespace Client.Server.Legal;

/// <summary>The documents and the one way past them.</summary>
public sealed class GBLegalModule : BaseSceneBehaviour<ILegalModuleInternal>
{
    [ViewPart] private readonly Button _acceptButton = null!;
    [ViewPart] private readonly Button _termsButton = null!;
    [ViewPart] private readonly Button _privacyButton = null!;

    public Action? OnAcceptButtonClickedCallback { get; set; }

    protected override void ManagedAwake()
    {
        _acceptButton.Clicked += Accept;
        _termsButton.Clicked += _module.UserPressedOnTerms;
        _privacyButton.Clicked += _module.UserPressedOnPrivacy;
    }

    private void Accept()
    {
        OnAcceptButtonClickedCallback?.Invoke();
        SceneObject.Destroy();
    }
}
