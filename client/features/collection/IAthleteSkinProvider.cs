namespace Client.Features.Collection;

/// <summary>The wardrobe of the athlete on the screen.</summary>
public interface IAthleteSkinProvider
{
    /// <summary>Shows the athlete in a skin, worn or not.</summary>
    Task RequestSkin(string skinId, int viewId);

    /// <summary>The same for one of many in a row.</summary>
    Task RequestPortrait(string skinId, int viewId);

    /// <summary>The athlete puts something on to see how it looks.</summary>
    /// <param name="slot">None when it has been seen.</param>
    void TryOn(SkinSlotData? slot);

    bool HasEnoughGems(int gemPrice);

    bool IsRankReached(int unlockRank);

    /// <summary>For somebody who wants to dress an athlete before they are there.</summary>
    Task ShowWayToBaller();

    Task ShowSkinOfferPopup(SkinSlotData slot);

    Task PurchaseSkin(SkinSlotData slot);

    Task EquipSkin(SkinSlotData slot);
}
