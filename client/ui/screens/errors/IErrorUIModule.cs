using Client.Server;

namespace Client.Ui.Screens.Errors;

/// <summary>The popups for errors that the player has to know of, one for each code.</summary>
public interface IErrorUIModule
{
    /// <summary>Gives a popup that is up its button.</summary>
    void MakeErrorPopUpActive(ErrorData errorData);

    /// <summary>Completes when the popup is up. One that is up already is only given its button.</summary>
    /// <param name="errorData">What it is about.</param>
    /// <param name="onClick">What its button does besides taking it away.</param>
    /// <param name="timeout">How long the game goes on trying, in seconds.</param>
    /// <param name="buttonActive">Whether it has its button from the start.</param>
    Task ShowErrorPopUp(ErrorData errorData, Action? onClick = null, float timeout = 0f, bool buttonActive = true);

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
