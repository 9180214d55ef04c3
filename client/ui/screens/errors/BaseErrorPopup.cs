using Client.Core;
using Client.Server;
using Scene.Widgets;

namespace Client.Ui.Screens.Errors;

/// <summary>A popup with one button that does something about the error, once the popup has gone.</summary>
public abstract class BaseErrorPopup : GBScreen<IErrorUIModuleInternal>
{
    /// <summary>What it is about.</summary>
    public ErrorData CurrentErrorCode { get; set; } = null!;

    /// <summary>The game has given up: it is the player's turn.</summary>
    public virtual void Activate()
    {
    }

    public async Task Answer()
    {
        Close();
        await Closed;
        _module.OnOkClick(CurrentErrorCode);
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<CloseErrorPopupEvent>(e =>
        {
            if (e.ErrorCode == CurrentErrorCode.Code)
            {
                Close();
            }
        });
    }

    protected void CloseWith(Button button) => button.Clicked += () => Answer().Forget();

    /// <summary>Goes without doing anything about it.</summary>
    protected void Dismiss() => _module.HideErrorPopUp(CurrentErrorCode);
}
