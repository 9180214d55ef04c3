using Newtonsoft.Json;

namespace Client.Server.Payloads;

public sealed class MakeInGamePurchasePayloadData : PayloadData
{
    public MakeInGamePurchasePayloadData(string signature) => Parameters["sig"] = signature;

    public override string MethodName => Methods.MakeInGamePurchase;
}

public sealed class CreatePurchasePayload : PayloadData
{
    public CreatePurchasePayload(string signature) => Parameters["signature"] = signature;

    public override string MethodName => Methods.CreatePurchase;
}

public sealed class ValidatePurchasePayload : PayloadData
{
    public ValidatePurchasePayload(string purchaseId, string receipt)
    {
        Parameters["purchaseId"] = purchaseId;
        Parameters["receipt"] = receipt;
    }

    public override string MethodName => Methods.ValidatePurchase;
}

public sealed class ClaimAllPrizesPayloadData : PayloadData
{
    public override string MethodName => Methods.ClaimAllPrizes;
}

/// <summary>Claims rewards. Where they are claimed decides the method.</summary>
public abstract class ClaimPayloadData : PayloadData
{
    protected ClaimPayloadData(string signature) => Parameters["sig"] = signature;
}

public sealed class ClaimRewardsPayloadData(string signature) : ClaimPayloadData(signature)
{
    public override string MethodName => Methods.ClaimPrizes;
}

public sealed class ClaimMatchSummaryRewardsPayloadData(string signature) : ClaimPayloadData(signature)
{
    public override string MethodName => Methods.ClaimPrizesInMatchSummaryScene;
}

/// <summary>A letter to the support desk, which is another server with other habits.</summary>
public sealed class PurchaseSupportPayload(string subject, string body) : PayloadData
{
    public override string MethodName => string.Empty;

    [JsonProperty("ticket")]
    public SendTicket Ticket { get; } = new(subject, new Comment(body));
}

public sealed record SendTicket([property: JsonProperty("subject")] string Subject, [property: JsonProperty("comment")] Comment Comment);

public sealed record Comment([property: JsonProperty("body")] string Body);
