namespace Client.Features.Settings;

public sealed record PlayerIdentityUpdatedEvent;

/// <summary>On all screens at once.</summary>
public sealed record SettingsButtonVisibilityEvent(bool IsVisible);

/// <summary>Whether the player may log in from here.</summary>
public sealed record SetLoginButtonActiveEvent(bool IsActive);

/// <summary>So much waits behind the settings now.</summary>
public sealed record PopulateSettingsButtonEvent;
