namespace Client.Features.Rewards.PersonalOffer;

/// <summary>Offers that are made to this player, now.</summary>
public interface IPersonalOfferModule
{
    /// <summary>Shows what the server has just offered. Who has run out of energy is told so, whether there is an offer or not.</summary>
    Task CreatePersonalOffer();

    /// <summary>Shows an offer again, or any other that still holds.</summary>
    Task ShowCachedPersonalOffer(string templateId);
}

public interface IPersonalOfferModuleInternal
{
    /// <summary>Lets the player pay. The popup hears whether that has worked; a second press meanwhile does nothing.</summary>
    /// <param name="payload">What is bought.</param>
    /// <param name="localPlacementId">Where it appears then.</param>
    /// <param name="retry">Whether it has failed before.</param>
    Task OnBuyButtonClicked(OfferPayload payload, string localPlacementId, bool retry);

    /// <summary>Shows somebody who likes the offer in a frame.</summary>
    Task ShowCharacter(string athleteId, int viewId);
}
