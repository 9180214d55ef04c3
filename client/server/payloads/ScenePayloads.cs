namespace Client.Server.Payloads;

public sealed class GetScenePayloadData : PayloadData
{
    public GetScenePayloadData(string scene) => Parameters["scene"] = scene;

    public override string MethodName => Methods.GetScene;
}

public sealed class GetAthleteScenePayloadData : PayloadData
{
    public GetAthleteScenePayloadData(string templateId) => Parameters["templateId"] = templateId;

    public override string MethodName => Methods.GetAthleteScene;
}

public sealed class PlayerIdentityPayloadData : PayloadData
{
    public PlayerIdentityPayloadData(string nickname, string flag)
    {
        Parameters["nickname"] = nickname;
        Parameters["flag"] = flag;
    }

    public override string MethodName => Methods.UpdateProfile;
}

public sealed class RankStatusPayload : PayloadData
{
    public override string MethodName => Methods.GetRankStatus;
}

public sealed class MarkPersonalOfferAsSeenPayloadData : PayloadData
{
    public MarkPersonalOfferAsSeenPayloadData(string offerInstanceId) => Parameters["offerInstanceId"] = offerInstanceId;

    public override string MethodName => Methods.MarkPersonalOfferAsSeen;
}

public sealed class MarkNewAsSeenPayloadData : PayloadData
{
    public const string InventoryItemsType = "inventory_items";

    public MarkNewAsSeenPayloadData(string? playerId, string itemType, IReadOnlyList<string> itemIds)
    {
        Parameters["pid"] = playerId;
        Parameters["itemType"] = itemType;
        Parameters["itemIds"] = itemIds;
    }

    public override string MethodName => Methods.MarkNewItemsAsSeen;
}
