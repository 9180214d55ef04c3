using Client.Server;

namespace Client.Ui.Screens.Errors;

/// <summary>A popup that says what is wrong.</summary>
public abstract class BaseErrorPopup : GBScreen<IErrorUIModuleInternal>
{
    /// <summary>What it is about.</summary>
    public ErrorData CurrentErrorCode { get; set; } = null!;

    /// <summary>The game has given up: it is the player's turn.</summary>
    public virtual void Activate()
    {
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
}
