namespace Client.Features.Lobby.Inventory;

/// <summary>What the player owns, by the latest answer that told of it.</summary>
public interface IPlayerInventoryModule
{
    /// <param name="inventoryItemKey">The server's word for the item.</param>
    /// <returns>0 for an item that the player has never had.</returns>
    float GetInventoryItemAmount(string inventoryItemKey);

    /// <inheritdoc cref="GetInventoryItemAmount(string)"/>
    float GetInventoryItemAmount(InventoryItemType item);
}
