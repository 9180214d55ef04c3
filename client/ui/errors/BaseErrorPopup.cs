using Client.Core;
using Client.Server;
using Client.Ui.Screens;
using Scene.Widgets;

namespace Client.Ui.Errors;

/// <summary>A popup with one button that does something about the error, once the popup has gone.</summary>
public abstract class BaseErrorPopup : GBScreen<IErrorUIModuleInternal>
{
    private ErrorData _error = null!;

    /// <param name="error">What it is about.</param>
    /// <param name="timeout">How long the game goes on trying, in seconds.</param>
    public virtual void Show(ErrorData error, float timeout) => _error = error;

    /// <summary>The game has given up: it is the player's turn.</summary>
    public virtual void Activate()
    {
    }

    public async Task Answer()
    {
        Close();
        await Closed;
        _module.OnOkClick(_error);
    }

    protected void CloseWith(Button button) => button.Clicked += () => Answer().Forget();

    /// <summary>Goes without doing anything about it.</summary>
    protected void Dismiss() => _module.HideErrorPopUp(_error);
}
