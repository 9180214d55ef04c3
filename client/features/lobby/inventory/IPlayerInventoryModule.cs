namespace Client.Features.Lobby.Inventory;

/// <summary>What the player owns, as the server said it last, whichever screen it was that asked.</summary>
public interface IPlayerInventoryModule
{
    /// <param name="inventoryItemKey">The server's word for the item.</param>
    /// <returns>0 for whatever the player has never had.</returns>
    float GetInventoryItemAmount(string inventoryItemKey);

    /// <inheritdoc cref="GetInventoryItemAmount(string)"/>
    float GetInventoryItemAmount(InventoryItemType item);
}
