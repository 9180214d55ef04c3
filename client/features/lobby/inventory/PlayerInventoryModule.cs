using Client.Core;
using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Features.Lobby.Inventory;

/// <summary>What can be asked for by kind, without the server's word for it.</summary>
public enum InventoryItemType
{
    None = 0,
    Energy = 1,
}

public sealed class PlayerInventoryData : BaseDataRecord
{
    public const string JsonName = "playerInventory";
    public const string Energy = "energy";

    [JsonProperty("currencies")]
    public Dictionary<string, InventoryItemData>? List { get; private set; } = [];

    public override string GetJSONName() => JsonName;

    public float GetInventoryItemAmount(string inventoryItemKey) => List?.GetValueOrDefault(inventoryItemKey)?.Amount ?? 0f;

    public float GetInventoryItemAmount(InventoryItemType item) => GetInventoryItemAmount(KeyOf(item));

    private static string KeyOf(InventoryItemType item) => item switch
    {
        InventoryItemType.Energy => Energy,
        InventoryItemType.None => string.Empty,
        _ => $"{item}",
    };
}

[RegisteredAs<IPlayerInventoryModule>]
public sealed class PlayerInventoryModule(BaseClient client) : BaseModule<PlayerInventoryData>(client), IPlayerInventoryModule
{
    public float GetInventoryItemAmount(string inventoryItemKey) => _moduleData.GetInventoryItemAmount(inventoryItemKey);

    public float GetInventoryItemAmount(InventoryItemType item) => _moduleData.GetInventoryItemAmount(item);
}
