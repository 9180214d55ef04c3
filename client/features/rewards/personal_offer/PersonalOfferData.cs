using Client.Core.Records;
using Client.Features.Rewards.Shop;
using Newtonsoft.Json;

namespace Client.Features.Rewards.PersonalOffer;

/// <summary>What the server has offered to this player.</summary>
public sealed class PersonalOfferData : BaseEventDataRecord
{
    public const string PersonalOfferStarterAssetName = "PersonalOfferStarterBundle";
    public const string PersonalOfferOutOfEnergyAssetName = "PersonalOfferOutOfEnergy";

    /// <summary>An offer of such a type only says that there is something in the shop.</summary>
    public const string ErrorPurchasePopupIdentifier = "go_to_store";

    public const string OpenEnergyStore = "go_to_store_energy";

    /// <summary>The source, for analytics, of a visit to the shop that begins with too little energy for a match.</summary>
    public const string OutOfEnergyErrorSource = "out_of_energy_error";

    /// <summary>
    /// Offers that were not shown yet. Merged, not replaced: what was offered for want of energy waits for the lobby, which comes with
    /// offers of its own.
    /// </summary>
    [JsonProperty("widgets")]
    public List<PersonalOffer> PersonalOffers { get; private set; } = [];

    /// <summary>The last of them that came, for the lobby's button, which shows the first one.</summary>
    public List<PersonalOffer> CachedPersonalOffers { get; } = [];

    public override string GetJSONName() => "offers";

    /// <summary>Each answer adds what is offered to what was: of one offer the newest copy holds, also for the lobby's button.</summary>
    public void ForgetOldCopies()
    {
        var newest = PersonalOffers.ToLookup(offer => offer.Payload.OfferInstanceId).Select(copies => copies.Last()).ToHashSet();
        PersonalOffers.RemoveAll(offer => !newest.Contains(offer));
        if (PersonalOffers.Count > 0)
        {
            CachedPersonalOffers.Clear();
            CachedPersonalOffers.AddRange(PersonalOffers);
        }
    }

    /// <summary>Another player has logged in.</summary>
    public void Forget()
    {
        PersonalOffers.Clear();
        CachedPersonalOffers.Clear();
    }
}

public sealed record PersonalOffer(OfferPayload Payload);

public sealed class OfferPayload : PurchasePayload
{
    public string OfferInstanceId { get; init; } = string.Empty;

    /// <summary>Seen lately: it does not come up by itself.</summary>
    public bool IsOnCooldown { get; init; }

    public string? Segment { get; init; }

    /// <summary>Until when <see cref="PurchasePayload.Actions"/> hold, as the server counts time.</summary>
    [JsonProperty("ctaExpiredAt")]
    public long ExpiredAt { get; init; }
}
