namespace Client.Features.Settings;

/// <summary>The game's settings: sound, name and flag, account.</summary>
public interface ISettingsModule
{
    Task Open();
}
