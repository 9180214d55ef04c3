namespace Client.Features.Settings;

/// <summary>The game's settings, and the button that leads to them from every menu.</summary>
public interface ISettingsModule
{
    bool IsButtonVisible { get; }

    void HideLoginButtons();

    void ShowLoginButtons();

    /// <summary>Shows the button where it is allowed, or hides it.</summary>
    void SetSettingsButtonVisibility(bool isVisible);

    /// <summary>Says whether the button may be seen at all, and shows or hides it at once.</summary>
    void AllowButtonToShow(bool canShow);
}
