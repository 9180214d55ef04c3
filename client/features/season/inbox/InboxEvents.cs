using System.Diagnostics.CodeAnalysis;
using Client.Features.Rewards;

namespace Client.Features.Season.Inbox;

public sealed record InboxClosedEvent;

/// <summary>A new athlete is presented, and the inbox is hidden meanwhile.</summary>
public sealed record InboxClaimBallerOpenedEvent;

public sealed record InboxClaimBallerClosedEvent;

/// <summary>A prize has gone: claimed, or over.</summary>
public sealed record ClaimableWidgetClosedEvent(int NewAmountOfWidgets);

/// <summary>The server has answered to the claim of everything.</summary>
/// <param name="PackedRewards">None when it has refused.</param>
/// <param name="ClaimSequenceCompletionSource">Ends when the player has collected them.</param>
public sealed record InboxClaimAllRewardsEvent(
    IReadOnlyList<PackedReward>? PackedRewards = null, TaskCompletionSource? ClaimSequenceCompletionSource = null)
{
    [MemberNotNullWhen(true, nameof(PackedRewards), nameof(ClaimSequenceCompletionSource))]
    public bool IsSuccess => PackedRewards is { Count: > 0 } && ClaimSequenceCompletionSource is not null;
}
