namespace Client.Features.Lobby.Settings;

public sealed record InitSoundVolumesEvent(float MusicVolume, float SFXVolume);

/// <summary>On all screens at once.</summary>
public sealed record SettingsButtonVisibilityEvent(bool IsVisible);

/// <summary>So much waits behind the settings now.</summary>
public sealed record PopulateSettingsButtonEvent(SettingsComponentData? Data);

public sealed record OpenSettingScreenEvent;

public sealed record CloseSettingsScreenEvent;

/// <summary>Whether the player may log in from here.</summary>
public sealed record SetLoginButtonActiveEvent(bool IsActive);

public sealed record PlayerIdentityUpdatedEvent;

/// <summary>The player is not stuck any more, and needs no way to support.</summary>
public sealed record HideSupportButtonEvent;
