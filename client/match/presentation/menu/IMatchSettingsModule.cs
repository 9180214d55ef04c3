using Client.Ui.Widgets;

namespace Client.Match.Presentation.Menu;

/// <summary>The menu of a running match, and the help button beside it. The match goes on while it is open.</summary>
public interface IMatchSettingsModule
{
    /// <summary>Lets the sliders show how loud it is.</summary>
    void RefreshVolumes();

    Task Setup();

    void OpenPanel();

    void ClosePanel();

    void SetHelpVisibility(bool isVisible);

    /// <summary>Shows the help button and points to it.</summary>
    /// <param name="duration">How long it blinks, in seconds.</param>
    void ShowHintOnHelp(float duration);

    /// <summary>Without an end of its own.</summary>
    void SetBlinkVisibility(bool isVisible);
}

/// <summary>What the view asks for.</summary>
public interface IMatchSettingsModuleInternal
{
    /// <summary>Leaves the match. Asking again while that happens does nothing.</summary>
    Task OnExitClicked();

    void SetMusicVolume(float volume);

    void SetSFXVolume(float volume);

    void RefreshVolumes();

    /// <summary>Lets the features prepare a widget that tells of a mission.</summary>
    void InitializeMissionProgress(FlexWidget widget);

    void OpenOverlayClicked();

    void UpdateOverlay();
}
