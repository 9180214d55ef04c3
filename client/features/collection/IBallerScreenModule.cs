using Client.Core.Flows;
using Client.Match;
using Scene.Objects;

namespace Client.Features.Collection;

/// <summary>One athlete: what it can do, its skills and its clothes, and everything that makes it better.</summary>
public interface IBallerScreenModule
{
    /// <summary>Who was shown last.</summary>
    string? CurrentBallerScreenTemplateId { get; }

    /// <summary>The skin that is on offer; none when no offer is open.</summary>
    string? CurrentOpenedSkinId { get; }

    /// <summary>Asks the server how somebody stands, and shows nothing yet.</summary>
    /// <param name="ballerIdentifier">Anybody of the game, owned or not.</param>
    /// <returns>False when the server has nothing to show; then nothing has changed.</returns>
    Task<bool> HandleBallerScreenRequest(string ballerIdentifier);

    /// <summary>Shows an athlete, in place of the one before.</summary>
    /// <param name="templateId">Anybody of the game, owned or not.</param>
    /// <param name="backButtonFlow">Where the back button leads.</param>
    /// <param name="showAssignButton">Whether the athlete can be put into the team from here.</param>
    /// <returns>False when the server has nothing to show; then nothing has changed.</returns>
    Task<bool> LoadBallerScreen(string templateId, SequenceFlow backButtonFlow, bool showAssignButton);

    /// <summary>Shows the same athlete once more, as things stand now.</summary>
    Task<bool> ReloadBallerScreen();

    void CloseBallerScreen();

    /// <summary>Puts a skin on an athlete. The player has to own both.</summary>
    Task EquipSkin(string skinId, string templateId);

    /// <summary>Makes room for another screen for a while.</summary>
    void SetBallerScreenVisibility(bool isVisible);
}

public interface IBallerScreenModuleInternal : IAthleteSkinProvider
{
    Task ShowAthlete(string templateId, int viewId);

    Task ShowSkillCard(string skillAsset, SceneObject parent);

    void LeaveScreen();

    void ShowNextBaller();

    void ShowPreviousBaller();

    /// <param name="athleteId">One of the player's own.</param>
    /// <param name="signature">What the server offers; without it nothing happens.</param>
    Task PerformAthleteUpgrade(string athleteId, string? signature);

    /// <summary>The athlete is glad of it.</summary>
    void PlayLevelChangeAnimation(string templateId);

    /// <summary>Asks whether to spend the cards of a skill on its next level, once there are enough.</summary>
    Task ShowUpgradePopup(SkillsDetails skill);

    /// <summary>Asks whether to spend the cards of a skill on learning it.</summary>
    Task ShowEquipPopup(SkillsDetails skill);

    Task PerformSkillUpgrade(SkillsDetails upgradeToPerform);

    Task PerformEquip(SkillsDetails equipToPerform);

    bool IsMaxLevel(string skillId, int currentLevel);

    /// <summary>All about a skill.</summary>
    Task ShowInfoPopup(SkillsDetails skill);

    /// <summary>Whether nobody has come after them for the same role.</summary>
    bool IsMostRecentBallerForRole(string templateId, AthleteRoleType role);

    /// <summary>Lets an athlete rest whom nobody sees.</summary>
    void SetRendererVisible(int viewId, bool isVisible);

    /// <summary>Shows who would make room in the team.</summary>
    void ShowReplaceAthletePopup();

    /// <summary>Brings the athlete into the team for gems. The player is asked first.</summary>
    Task OnGemPurchaseButtonClicked();

    /// <summary>Opens the athlete's wardrobe.</summary>
    Task ShowSkinSelection();
}
