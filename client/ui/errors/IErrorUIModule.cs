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
}

public interface IErrorUIModuleInternal
{
    void OnOkClick(ErrorData errorData);

    void HideErrorPopUp(ErrorData errorData);
}
