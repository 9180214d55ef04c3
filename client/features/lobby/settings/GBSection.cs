using Client.Core;
using Client.Ui.Screens;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby.Settings;

/// <summary>A page behind the menu of the settings.</summary>
public abstract class GBSection : BaseSceneBehaviour<ISettingsModuleInternal>
{
    public void OpenSection() => SceneObject.SetActive(true);

    public void CloseSection() => SceneObject.SetActive(false);
}

/// <summary>Who plays, how loud it is, and where the game can be talked about.</summary>
public sealed class GBIdentitySoundAndSocialSection : GBSection
{
    [ViewPart] private readonly RawTexture _playerFlag = null!;
    [ViewPart] private readonly Label _nickNameTxt = null!;
    [ViewPart] private readonly Label _playerIDTxt = null!;
    [ViewPart] private readonly Button _copyIDButton = null!;
    [ViewPart] private readonly BriefMessage _copied = null!;
    [ViewPart] private readonly Button _playerIdentityChangeButton = null!;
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
        _copyIDButton.Clicked += _module.CopyPlayerID;
        _copyIDButton.Clicked += _copied.Show;
        _playerIdentityChangeButton.Clicked += () => _module.SettingsButtonClicked(SettingsButtonType.Profile);
        _loginButton.Clicked += _module.SwitchToLogin;
        _supportButton.Clicked += _module.ContactSupport;
        Lead(_discordButton, links => links.DiscordLink);
        Lead(_instegramButton, links => links.InstegramLink);
        Lead(_twitterButton, links => links.TwitterLink);
        Lead(_termsOfUseButton, links => links.TermsOfUseLink);
        Lead(_privacyPolicyButton, links => links.PrivacyPolicyLink);
        _musicVolumeSlider.ValueChanged += _module.SetMusicVolume;
        _sfxVolumeSlider.ValueChanged += _module.SetSFXVolume;
        _applicationVersion.Text = _module.Version;
        SubscribeToEvent<InitSoundVolumesEvent>(ShowVolumes);
        SubscribeToEvent<SetLoginButtonActiveEvent>(e => _accountLine.SetActive(e.IsActive));
        SubscribeToEvent<PlayerIdentityUpdatedEvent>(_ => ShowIdentity());
        SubscribeToEvent<OpenSettingScreenEvent>(_ => Refresh());
    }

    private void Refresh()
    {
        ShowVolumes(_module.GetVolumes());
        ShowIdentity();
        _playerIDTxt.Text = _module.GetPlayerID;
        _account.Show(_module.GetEmailAddress is null ? "guest" : "loggedIn");
        _mailTxt.Text = _module.GetEmailAddress ?? string.Empty;

        // A server without such a page has no button for it.
        var links = _module.SettingsData;
        _supportButton.SceneObject.SetActive(links.SupportMail.Length > 0);
        _discordButton.SceneObject.SetActive(links.DiscordLink.Length > 0);
        _instegramButton.SceneObject.SetActive(links.InstegramLink.Length > 0);
        _twitterButton.SceneObject.SetActive(links.TwitterLink.Length > 0);
        _termsOfUseButton.SceneObject.SetActive(links.TermsOfUseLink.Length > 0);
        _privacyPolicyButton.SceneObject.SetActive(links.PrivacyPolicyLink.Length > 0);
    }

    private void Lead(Button button, Func<SettingsData, string> link) =>
        button.Clicked += () => _module.OpenLink(link(_module.SettingsData));

    private void ShowVolumes(InitSoundVolumesEvent e) =>
        (_musicVolumeSlider.Value, _sfxVolumeSlider.Value) = (e.MusicVolume, e.SFXVolume);

    private void ShowIdentity()
    {
        (_nickNameTxt.Text, _playerFlag.Texture) = (_module.GetPlayerNickName, _module.GetPlayerFlag);

        // Before there is a name, nothing keeps its place.
        _nickNameTxt.SceneObject.SetActive(_module.GetPlayerNickName.Length > 0);
    }
}
