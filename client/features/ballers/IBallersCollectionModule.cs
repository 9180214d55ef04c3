using Client.Core.Flows;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Views;
using Client.Features.Rewards.Shop;
using Client.Features.Skills;
using Client.Match;

namespace Client.Features.Ballers;

/// <summary>
/// All athletes of the game in one row: the player's own, the next one and those to come. Each has a screen of their own: what they can do,
/// their skills and clothes, and everything that makes them better.
/// </summary>
public interface IBallersCollectionModule
{
    /// <summary>Asks the server about all athletes, and shows nothing yet.</summary>
    /// <param name="templateId">Who is to be in the middle; empty for the athlete who joins next.</param>
    /// <returns>False when the server has nothing to show; then nothing has changed.</returns>
    Task<bool> HandleBallersCollectionRequest(string templateId);

    /// <summary>Makes the screen of what the server has said, hidden. Ends when all athletes can be seen.</summary>
    Task LoadBallersCollection();

    void SetBallersCollectionVisibility(bool isVisible);

    void CloseBallersCollection();

    /// <summary>Who was shown last.</summary>
    string CurrentBallerScreenTemplateId { get; }

    /// <summary>The skin that is on offer; none when no offer is open.</summary>
    string? CurrentOpenedSkinId { get; }

    /// <summary>Asks the server about one athlete, and shows nothing yet.</summary>
    /// <param name="ballerIdentifier">Any athlete of the game, owned or not.</param>
    /// <returns>False when the server has nothing to show about them.</returns>
    Task<bool> HandleBallerScreenRequest(string ballerIdentifier);

    /// <summary>Shows whom the server has described, in place of the one before.</summary>
    /// <param name="backButtonFlow">Where the back button leads.</param>
    /// <param name="showAssignButton">Whether the athlete can be put into the team from here.</param>
    /// <returns>False when the server has described no athlete.</returns>
    Task<bool> LoadBallerScreen(SequenceFlow? backButtonFlow, bool showAssignButton);

    /// <param name="clearOpenedSkinId">Whether the skin that is on offer is forgotten. Otherwise the next screen can offer it again.</param>
    void CloseBallerScreen(bool clearOpenedSkinId);

    /// <summary>For a visit to another room, from which the way may lead to another athlete.</summary>
    /// <returns>Brings the athlete who is shown now up to date, or back.</returns>
    Func<Task> KeepBaller();

    /// <summary>Makes room for another screen for a while.</summary>
    void SetBallerScreenVisibility(bool isVisible);

    /// <summary>Puts a skin on an athlete. The player has to own both.</summary>
    /// <param name="skinId">The athlete's own id for the own look.</param>
    /// <param name="templateId">Who it is.</param>
    /// <param name="name">What the athlete is called in it.</param>
    Task EquipSkin(string skinId, string templateId, string name);

    /// <summary>Opens the wardrobe of the athlete on the screen.</summary>
    void ShowSkinSelection();

    /// <summary>The skin that was on offer before the player went elsewhere, if one was.</summary>
    void ShowOfferAgain();

    /// <inheritdoc cref="IAthleteSkinProvider.ShowSkinOfferPopup"/>
    void ShowSkinOfferPopup(string skinId, string templateId, bool athleteIsOwned);
}

public interface IBallersCollectionModuleInternal
{
    IActionCardsModule ActionCardsModule { get; }

    ISkillsDataProvider SkillsDataProvider { get; }

    bool IsRankReached(int unlockRank);

    bool HasEnoughGems(int gemPrice);

    /// <summary>Leads to everything that can be made better right now.</summary>
    void OpenUpgradesScene();

    void OnBackToLobbyButtonClicked();

    /// <summary>Asks whether to spend the cards of a skill on its next level, once there are enough.</summary>
    Task ShowUpgradePopup(SkillsDetails skill);

    /// <summary>Asks whether to spend the cards of a skill on learning it.</summary>
    Task ShowEquipPopup(SkillsDetails skill);

    Task PerformSkillUpgrade(SkillsDetails upgradeToPerform);

    Task PerformEquip(SkillsDetails equipToPerform);

    /// <param name="athleteId">One of the player's own.</param>
    /// <param name="signature">What the server offers; without it nothing happens.</param>
    Task PerformAthleteUpgrade(string athleteId, string? signature);

    /// <summary>All about a skill of the athlete on the screen.</summary>
    Task ShowInfoPopup(string skillId);

    /// <summary>Brings an athlete into the team for gems.</summary>
    /// <param name="signature">What the server offers.</param>
    /// <param name="screen">What shows the athlete among the player's own afterwards.</param>
    /// <param name="athleteTemplateId">Who it is.</param>
    /// <param name="backButtonFlow">Where the back button of that screen leads.</param>
    Task OnGemPurchaseButtonClicked(
        string? signature, BallerScreenOpeningSource screen, string athleteTemplateId, SequenceFlow? backButtonFlow);

    /// <inheritdoc cref="IAthleteSkinProvider.SetupGetMoreGemsPopup"/>
    Task SetupGetMoreGemsPopup(string? signature, int unlockPrice, NotEnoughGemsPopupType type);

    /// <summary>From the popup that offers gems to where there are more.</summary>
    Task OpenShopScene(BallerScreenOpeningSource sourceScreen, ShopAnchor shopAnchor);

    /// <summary>Shows who would make room in the team.</summary>
    void ShowReplaceAthletePopup();

    /// <summary>Whether no other athlete for the same role has joined since.</summary>
    bool IsMostRecentBallerForRole(string templateId, AthleteRoleType role);

    /// <summary>The athlete is glad of it.</summary>
    void PlayLevelChangeAnimation(string templateId);

    bool IsMaxLevel(string skillId, int currentLevel);

    /// <summary>Draws the athlete in a frame, or lets them rest.</summary>
    void SetRendererVisible(int viewId, bool isVisible);

    void ShowNextBaller();

    void ShowPreviousBaller();
}
