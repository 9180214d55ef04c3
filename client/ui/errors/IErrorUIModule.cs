using Client.Server;

namespace Client.Ui.Errors;

/// <summary>The popups for errors that the player has to know of, one for each code.</summary>
public interface IErrorUIModule
{
    /// <summary>Gives a popup that is up its button.</summary>
    void MakeErrorPopUpActive(ErrorData errorData);

    /// <summary>Completes when the popup is up. One that is up already is only given its button.</summary>
    Task ShowErrorPopUp(ErrorData errorData, Action? onClick, float timeout, bool buttonActive);

    void HideErrorPopUp(ErrorData errorData);

    bool IsUp(ErrorData errorData);

    /// <summary>Whether the game has given up, and it is the player's turn.</summary>
    bool HasButton(ErrorData errorData);

    /// <summary>What the popup's button shall do besides. Without a popup there is no button.</summary>
    void AddClickHandler(ErrorData errorData, Action onClick);

    /// <summary>Presses the popup's button for the player.</summary>
    void Answer(ErrorData errorData);
}

public interface IErrorUIModuleInternal
{
    void OnOkClick(ErrorData errorData);

    void HideErrorPopUp(ErrorData errorData);
}
