namespace Client.Features.Offers;

/// <summary>Offers that are made to this player, now.</summary>
public interface IPersonalOfferModule
{
    /// <summary>Shows what the server has just offered.</summary>
    Task CreatePersonalOffer();

    /// <summary>Shows the current offer again.</summary>
    Task ShowCachedPersonalOffer(string templateId);
}
