using Client.Features.Ballers.Views;

namespace Client.Features.Ballers;

/// <summary>The wardrobe of the athlete on the screen. The id of the own look is the athlete's.</summary>
public interface IAthleteSkinProvider
{
    /// <summary>Offers a skin, or tells what has changed about the offer that is open.</summary>
    void ShowSkinOfferPopup(string skinId, string templateId, bool athleteIsOwned);

    /// <inheritdoc cref="IBallersCollectionModule.EquipSkin"/>
    Task EquipSkin(string skinId, string templateId, string name);

    /// <summary>Shows the athlete in a skin, worn or not.</summary>
    Task RequestSkin(string skinId, int viewId);

    Task PurchaseSkin(string skinId);

    /// <summary>For something that the player cannot pay: the server answers with gems for sale.</summary>
    /// <param name="signature">What the player wants.</param>
    /// <param name="unlockPrice">What it costs.</param>
    /// <param name="type">What lies behind the popup.</param>
    Task SetupGetMoreGemsPopup(string? signature, int unlockPrice, NotEnoughGemsPopupType type);

    /// <summary>The offer has gone.</summary>
    void CloseSkinPopup(bool athleteOwned);
}
