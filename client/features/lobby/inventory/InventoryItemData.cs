namespace Client.Features.Lobby.Inventory;

/// <summary>How much there is of something that can be counted.</summary>
public sealed record InventoryItemData(float Amount);
