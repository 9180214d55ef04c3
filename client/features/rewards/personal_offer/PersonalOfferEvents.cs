namespace Client.Features.Rewards.PersonalOffer;

public sealed record PersonalOfferSetupEvent(OfferPayload Payload);

/// <summary>It was bought, or the player has gone somewhere else.</summary>
public sealed record HidePersonalOfferEvent;

/// <summary>The purchase has not worked; the offer still holds.</summary>
public sealed record PersonalOfferPurchaseErrorEvent;
