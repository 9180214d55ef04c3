namespace Server.Players;

/// <summary>A purchase between the player's decision and its delivery.</summary>
public sealed class Purchase
{
    public required string OfferId { get; init; }

    public bool IsDelivered { get; set; }
}
