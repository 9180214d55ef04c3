namespace Client.Features.Rewards.PersonalOffer;

public sealed record PersonalOfferSetupEvent(OfferPayload Payload);

/// <summary>The server has told of an offer once more: its next day may have begun.</summary>
public sealed record PersonalOfferRenewedEvent(OfferPayload Payload);

/// <summary>It was bought, or the player has gone somewhere else.</summary>
public sealed record HidePersonalOfferEvent;

/// <summary>The purchase has not worked; the offer still holds.</summary>
public sealed record PersonalOfferPurchaseErrorEvent;
