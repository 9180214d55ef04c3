using Scene.Rendering;

namespace Client.Features.Season;

/// <summary>The road of a season, with a prize at every level.</summary>
public interface ISeasonPassModule
{
    /// <summary>False when the server has no season to show; then there is no screen.</summary>
    Task<bool> LoadScene();

    /// <summary>Brings the screen back after something else had its place.</summary>
    void ShowScene();

    void CloseScene();
}

public interface ISeasonPassModuleInternal
{
    void ExitScene();

    /// <summary>The button for them stands over everything else on the screen.</summary>
    void SetSettingsVisible(bool visible);

    /// <summary>The season has ended: the next one takes its place as soon as the server has it.</summary>
    Task OnTimeOver();

    /// <summary>Buys the super pass. A second press does nothing while the first one is under way.</summary>
    /// <param name="retry">Whether it has failed before.</param>
    Task PurchaseSuperPass(bool retry);

    /// <summary>The athlete in that skin.</summary>
    FigureLook GetSkinPortrait(string templateId);

    string GetSkinName(string templateId);

    /// <summary>Claims the prize of a level. It ends when the player has seen all that follows from it.</summary>
    /// <param name="number">The level.</param>
    /// <param name="isPremium">Whether it is the prize of the super pass.</param>
    /// <param name="localPlacementId">Where currencies appear.</param>
    Task ClaimReward(int number, bool isPremium, string localPlacementId);

    Task ClaimBonusReward(string localPlacementId);

    /// <summary>Awaited before each column, so that no step does too much.</summary>
    Task TakeTurn();
}
