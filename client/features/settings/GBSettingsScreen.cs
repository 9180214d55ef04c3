using Client.Ui.Screens;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Settings;

public sealed class GBSettingsScreen : GBScreen<ISettingsModuleInternal>
{
    [ViewPart] private readonly Button _backgroundButton = null!;
    [ViewPart] private readonly Button _backButton = null!;
    [ViewPart("popup")] private readonly States _page = null!;
    [ViewPart] private readonly Button _openSectionButton = null!;
    [ViewPart] private readonly Button _closeSectionButton = null!;
    [ViewPart] private readonly Button _menuLoginButton = null!;
    [ViewPart] private readonly RawTexture _playerFlag = null!;
    [ViewPart] private readonly Label _nickNameTxt = null!;
    [ViewPart] private readonly Label _playerIDTxt = null!;
    [ViewPart] private readonly Button _copyIDButton = null!;
    [ViewPart] private readonly BriefMessage _copied = null!;
    [ViewPart] private readonly Slider _musicVolumeSlider = null!;
    [ViewPart] private readonly Slider _sfxVolumeSlider = null!;
    [ViewPart] private readonly SceneObject _accountLine = null!;
    [ViewPart] private readonly States _account = null!;
    [ViewPart] private readonly Button _loginButton = null!;
    [ViewPart] private readonly Label _mailTxt = null!;
    [ViewPart] private readonly Button _supportButton = null!;
    [ViewPart] private readonly Button _discordButton = null!;
    [ViewPart] private readonly Button _instegramButton = null!;
    [ViewPart] private readonly Button _twitterButton = null!;
    [ViewPart] private readonly Button _termsOfUseButton = null!;
    [ViewPart] private readonly Button _privacyPolicyButton = null!;
    [ViewPart] private readonly Label _applicationVersion = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _backButton.Clicked += GoBack;
        _closeSectionButton.Clicked += GoBack;
        _backgroundButton.Clicked += GoBack;
        _openSectionButton.Clicked += () => _page.Show("section");
        _menuLoginButton.Clicked += _module.SwitchToLogin;
        _copyIDButton.Clicked += _module.CopyPlayerID;
        _copyIDButton.Clicked += _copied.Show;
        _loginButton.Clicked += _module.SwitchToLogin;
        var links = _module.SettingsData;
        _supportButton.SceneObject.SetActive(links.SupportMail.Length > 0);
        _supportButton.Clicked += _module.ContactSupport;
        Lead(_discordButton, links.DiscordLink);
        Lead(_instegramButton, links.InstegramLink);
        Lead(_twitterButton, links.TwitterLink);
        Lead(_termsOfUseButton, links.TermsOfUseLink);
        Lead(_privacyPolicyButton, links.PrivacyPolicyLink);

        (_musicVolumeSlider.Value, _sfxVolumeSlider.Value) = (_module.MusicVolume, _module.SFXVolume);
        _musicVolumeSlider.ValueChanged += volume => _module.MusicVolume = volume;
        _sfxVolumeSlider.ValueChanged += volume => _module.SFXVolume = volume;

        _playerIDTxt.Text = $"Player ID: {_module.GetPlayerID}";
        _account.Show(_module.GetEmailAddress is null ? "guest" : "loggedIn");
        _mailTxt.Text = _module.GetEmailAddress ?? string.Empty;
        _applicationVersion.Text = $"Version {_module.Version}";
        ShowLogin(_module.CanLogIn);
        ShowIdentity();
        SubscribeToEvent<SetLoginButtonActiveEvent>(e => ShowLogin(e.IsActive));
        SubscribeToEvent<PlayerIdentityUpdatedEvent>(_ => ShowIdentity());
    }

    /// <summary>One step after the other: from the section to the menu, and from there out.</summary>
    private void GoBack()
    {
        if (_page.Current == "section")
        {
            _page.Show("menu");
        }
        else
        {
            Close();
        }
    }

    private void ShowLogin(bool isActive)
    {
        _menuLoginButton.SceneObject.SetActive(isActive && _module.GetEmailAddress is null);
        _accountLine.SetActive(isActive);
    }

    private void ShowIdentity() => (_nickNameTxt.Text, _playerFlag.Texture) = (_module.GetPlayerNickName, _module.GetPlayerFlag);

    /// <summary>A server without such a page has no button for it.</summary>
    private void Lead(Button button, string link)
    {
        button.SceneObject.SetActive(link.Length > 0);
        button.Clicked += () => _module.OpenLink(link);
    }
}
