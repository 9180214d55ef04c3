using Client.Core.Flows;
using Client.Features.Skills;
using Scene.Objects;

namespace Client.Features.Collection;

/// <summary>One athlete: what it can do, its skills and its clothes, and everything that makes it better.</summary>
public interface IBallerScreenModule
{
    /// <summary>Who was shown last.</summary>
    string? CurrentBallerScreenTemplateId { get; }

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

    Task PerformAthleteUpgrade();

    /// <summary>Asks whether to spend the cards of a skill: to learn it, or for its next level once there are enough.</summary>
    Task ShowUpgradePopup(SkillsDetails skill);

    /// <summary>All about a skill.</summary>
    Task ShowInfoPopup(SkillsDetails skill);

    /// <summary>Shows who would make room in the team.</summary>
    void ShowReplaceAthletePopup();

    /// <summary>Brings the athlete into the team for gems. The player is asked first.</summary>
    Task OnGemPurchaseButtonClicked();

    /// <summary>Opens the athlete's wardrobe.</summary>
    Task ShowSkinSelection();
}
