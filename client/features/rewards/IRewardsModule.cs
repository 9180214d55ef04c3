using Client.Server.Payloads;

namespace Client.Features.Rewards;

/// <summary>Turns prizes into what the player owns.</summary>
public interface IRewardsModule
{
    /// <summary>False when the server refused; then nothing has changed.</summary>
    Task<bool> ClaimRewards(RewardsClaimSettings settings);
}

/// <param name="Signature">The prize's signature, from the server.</param>
public sealed record RewardsClaimSettings(string Signature)
{
    /// <summary>Called once the player has seen everything.</summary>
    public Action? OnComplete { get; init; }

    /// <summary>The place on the screen at which currencies are shown.</summary>
    public string? LocalPlacementId { get; init; }

    public bool AutoClaim { get; init; }

    public bool ShowOpaqueBackground { get; init; }

    /// <summary>Where the prize came from, for analytics.</summary>
    public string RewardOrigin { get; init; } = "unknown";

    /// <summary>A call in place of the usual one.</summary>
    public ClaimPayloadData? CustomClaimData { get; init; }
}
