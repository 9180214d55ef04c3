using Client.Server;

namespace Client.Ui.Errors;

/// <summary>The popups for errors that the player has to know of.</summary>
public interface IErrorUIModule
{
    /// <summary>Completes when the popup is up.</summary>
    Task ShowErrorPopUp(ErrorData error, Action? onClick, float timeout, bool showOkButton);

    void HideErrorPopUp(ErrorData error);
}
