using Client.Features.Rewards;

namespace Client.Features.Season.Inbox;

public sealed record InboxClosedEvent;

/// <summary>A prize has gone: claimed, or over.</summary>
public sealed record ClaimableWidgetClosedEvent(int NewAmountOfWidgets);

/// <summary>Everything was claimed at once. The source ends when the player has collected it.</summary>
public sealed record InboxClaimAllRewardsEvent(IReadOnlyList<PackedReward> PackedRewards, TaskCompletionSource ClaimSequenceCompletionSource);
