namespace Client.Features.Rewards;

/// <summary>Another screen is shown in front of the rewards for a while.</summary>
public sealed record SetRewardsVisibilityEvent(bool IsVisible);
