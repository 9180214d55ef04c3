using Client.Core;
using Scene.Animation;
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

    public void SetUpAcceptCallback(Action callback) => OnAcceptButtonClickedCallback = callback;

    public void OnPressedOnTerms() => _module.UserPressedOnTerms();

    public void OnPressedOnPrivacy() => _module.UserPressedOnPrivacy();

    [Operation]
    public void OnCloseAnimationFinished() => SceneObject.Destroy();

    protected override void ManagedAwake()
    {
        _acceptButton.Clicked += Accept;
        _termsButton.Clicked += OnPressedOnTerms;
        _privacyButton.Clicked += OnPressedOnPrivacy;
        _termsButton.SceneObject.SetActive(_module.TermsOfUseURL.Length > 0);
        _privacyButton.SceneObject.SetActive(_module.PrivacyPolicyURL.Length > 0);
    }

    private void Accept()
    {
        // Once: the popup needs a moment to go.
        _acceptButton.IsInteractable = false;
        SceneObject.GetComponent<Animator>()!.SetTrigger("Hide");
        OnAcceptButtonClickedCallback?.Invoke();
    }
}
