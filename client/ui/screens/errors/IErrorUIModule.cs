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
    Task ShowErrorPopUp(ErrorData errorData, Action? onClick, float timeout = 0f, bool buttonActive = true);

    void HideErrorPopUp(ErrorData errorData);

    bool IsUp(ErrorData errorData);
}

public interface IErrorUIModuleInternal
{
    /// <summary>The player has pressed the button of this error's popup, which counts as gone.</summary>
    /// <returns>What is to be done as soon as the popup has gone.</returns>
    Action? OnOkClick(ErrorData errorData);

    void HideErrorPopUp(ErrorData errorData);
}

public static class ErrorPopups
{
    private static readonly ErrorData[] Reasons =
        [ServerErrors.NoInternetConnection, ServerErrors.CannotSave, ServerErrors.SomethingWentWrong];

    /// <summary>Says that nothing has come of a press, unless another popup already tells why.</summary>
    public static Task ShowErrorPopUp(this IErrorUIModule errors, ErrorData refusal) =>
        Array.Exists(Reasons, errors.IsUp) ? Task.CompletedTask : errors.ShowErrorPopUp(refusal, onClick: null);
}
