namespace Client.Match.Presentation.Menu;

/// <summary>The menu of a running match, and the help button beside it. The match goes on while it is open.</summary>
public interface IMatchSettingsModule
{
    Task Setup();

    void OpenPanel();

    void ClosePanel();

    void SetHelpVisibility(bool isVisible);

    /// <param name="duration">How long the help button blinks, in seconds.</param>
    void ShowHintOnHelp(float duration);
}

/// <summary>What the view asks for.</summary>
public interface IMatchSettingsModuleInternal
{
    float MusicVolume { get; set; }

    float SFXVolume { get; set; }

    /// <summary>Leaves the match. Asking again while that happens does nothing.</summary>
    Task OnExitClicked();

    void OpenOverlayClicked();

    void UpdateOverlay();
}
