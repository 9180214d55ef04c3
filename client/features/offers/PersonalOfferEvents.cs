namespace Client.Features.Offers;

/// <summary>The purchase has not worked; the offer still holds.</summary>
public sealed record PersonalOfferPurchaseErrorEvent;
