using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Features.Account;
using Client.Features.Identity;
using Client.Server.Session;
using Client.Ui.Screens;
using Client.Ui.Sound;
using Newtonsoft.Json;
using Scene.Objects;

namespace Client.Features.Settings;

public sealed class SettingsData : BaseDataRecord
{
    public const string ScreenName = "Settings_Screen";

    [JsonProperty("termsOfUseLink")]
    public string TermsOfUseLink { get; private set; } = string.Empty;

    [JsonProperty("privacyPolicyLink")]
    public string PrivacyPolicyLink { get; private set; } = string.Empty;

    /// <summary>An address to which players write.</summary>
    [JsonProperty("supportMail")]
    public string SupportMail { get; private set; } = string.Empty;

    public override string GetJSONName() => "settings";
}

public interface ISettingsModuleInternal
{
    SettingsData SettingsData { get; }

    string GetPlayerID { get; }

    /// <summary>None as long as the progress belongs to this computer only.</summary>
    string? GetEmailAddress { get; }

    string GetPlayerNickName { get; }

    string GetPlayerFlag { get; }

    float MusicVolume { get; set; }

    float SFXVolume { get; set; }

    void CopyPlayerID();

    void ChangeIdentity();

    void SwitchToLogin();

    void OpenLink(string link);
}

public sealed record PlayerIdentityUpdatedEvent;

[RegisteredAs<ISettingsModule>]
public sealed class SettingsModule(BaseClient client)
    : ScreenModule<SettingsData>(client), ISettingsModule, ISettingsModuleInternal, IPlayerIdentityController
{
    private readonly SessionData _session = client.GetRecord<SessionData>();
    [Neighbour] private readonly ISoundsAndVFXModule _sounds = null!;
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    [Neighbour] private readonly ILoginModule _login = null!;
    private GBSettingsScreen? _screen;

    public SettingsData SettingsData => _moduleData;

    public string GetPlayerID => _session.PlayerId ?? string.Empty;

    public string? GetEmailAddress => string.IsNullOrWhiteSpace(_session.UserEmail) ? null : _session.UserEmail;

    public string GetPlayerNickName => _identity.PlayerName;

    public string GetPlayerFlag => _identity.HomeFlagSprite;

    public float MusicVolume
    {
        get => _sounds.GetMusicVolume();
        set => _sounds.SetMusicVolume(value);
    }

    public float SFXVolume
    {
        get => _sounds.GetSFXVolume();
        set => _sounds.SetSFXVolume(value);
    }

    public async Task Open()
    {
        if (!_screen.IsAlive())
        {
            _screen = await OpenScreen<GBSettingsScreen>(SettingsData.ScreenName);
        }
    }

    public void CopyPlayerID() => _client.Settings.Host.Copy(GetPlayerID);

    public void ChangeIdentity()
    {
        CloseScene();
        _identity.OpenPlayerIdentityPopup(showCoach: false).Forget();
    }

    public void SwitchToLogin()
    {
        CloseScene();
        _login.ShowLoginWindow("settings").Forget();
    }

    public void OpenLink(string link) => _client.Settings.Host.OpenUrl(link);

    public void OnPlayerIdentityCreated(PlayerIdentityCreatedData data) => Broadcaster.Broadcast(new PlayerIdentityUpdatedEvent());
}
