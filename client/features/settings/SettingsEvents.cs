namespace Client.Features.Settings;

public sealed record PlayerIdentityUpdatedEvent;

/// <summary>So much waits behind the settings now.</summary>
public sealed record PopulateSettingsButtonEvent;
