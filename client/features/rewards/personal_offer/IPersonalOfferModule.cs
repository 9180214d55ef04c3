namespace Client.Features.Rewards.PersonalOffer;

/// <summary>Offers that are made to this player, now.</summary>
public interface IPersonalOfferModule
{
    /// <summary>Shows what the server has just offered, and keeps it when it cannot be shown now.</summary>
    Task CreatePersonalOffer();

    /// <summary>Shows the first of the last offers again.</summary>
    Task ShowCachedPersonalOffer(string templateId);
}

public interface IPersonalOfferModuleInternal
{
    /// <summary>Lets the player pay. The popup hears whether that has worked; a second press meanwhile does nothing.</summary>
    /// <param name="payload">What is bought.</param>
    /// <param name="localPlacementId">Where it appears then.</param>
    /// <param name="retry">Whether it has failed before.</param>
    Task OnBuyButtonClicked(OfferPayload payload, string localPlacementId, bool retry);

    /// <summary>Shows an athlete who recommends the offer in a frame.</summary>
    Task ShowCharacter(string athleteId, int viewId);
}
