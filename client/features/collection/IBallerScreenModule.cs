using Client.Core.Flows;
using Client.Features.Athletes;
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

/// <summary>All about the athlete, whenever the server has told something new.</summary>
/// <param name="Data">What the server says.</param>
/// <param name="Athlete">Who it is.</param>
/// <param name="WornSkin">What they wear; none for their own look.</param>
/// <param name="Tagline">What they say about themselves in it.</param>
/// <param name="IsRankReached">Whether the player has come far enough to have them.</param>
/// <param name="HasEnoughGems">Whether the player can pay for them.</param>
/// <param name="CanAssign">Whether they can be put into the team from here.</param>
/// <param name="IsNewcomer">Whether they came after the one whose place they would take.</param>
/// <param name="HasPrevious">Whether somebody comes before them.</param>
/// <param name="HasNext">Whether somebody comes after them.</param>
public sealed record UpdateBallerScreenEvent(
    BallerScreenData Data,
    CatalogAthleteData Athlete,
    AthleteSkinData? WornSkin,
    string Tagline,
    bool IsRankReached,
    bool HasEnoughGems,
    bool CanAssign,
    bool IsNewcomer,
    bool HasPrevious,
    bool HasNext);

/// <param name="LookId">A skin, or the athlete for the own look.</param>
/// <param name="Tagline">What they say in it.</param>
public sealed record TryOnLookEvent(string LookId, string Tagline);

/// <summary>The player wants something for which the athlete has to come first.</summary>
public sealed record BallerWantedEvent;

public interface IBallerScreenModuleInternal : IAthleteSkinProvider
{
    Task ShowAthlete(string templateId, int viewId);

    Task ShowSkillCard(string skillAsset, SceneObject parent);

    void LeaveScreen();

    void ShowNextBaller();

    void ShowPreviousBaller();

    Task PerformAthleteUpgrade();

    /// <summary>Asks whether the cards are to be spent that make a skill better, or become a new one.</summary>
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
