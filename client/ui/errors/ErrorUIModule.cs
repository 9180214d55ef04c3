/*
 * Shows at most one popup for each error code it has on record, and gathers what its button is to
 * do. ShowErrorPopUp creates the popup or, if it is up, only adds the handler and may activate the
 * button. OnOkClick runs the gathered handlers; HideErrorPopUp closes the popup without running
 * them.
 */
using Client.Core;
using Client.Core.Tools;
using Client.Server;

namespace Client.Ui.Errors;

[RegisteredAs<IErrorUIModule>]
public sealed class ErrorUIModule(BaseClient client) : BaseModule<ErrorUIData>(client), IErrorUIModule, IErrorUIModuleInternal
{
    private readonly Dictionary<long, GBErrorUIModule> _activeErrorsPopups = [];

    // Each popup has its own: its button must not repeat what another one was about, nor forget one of several calls.
    private readonly Dictionary<long, List<Action>> _clickHandlers = [];

    public void MakeErrorPopUpActive(ErrorData errorData) => _activeErrorsPopups.GetValueOrDefault(errorData.Code)?.Activate();

    public async Task ShowErrorPopUp(ErrorData errorData, Action? onClick, float timeout, bool buttonActive)
    {
        var isUp = _activeErrorsPopups.ContainsKey(errorData.Code);
        if (!isUp)
        {
            // A fresh list, since hiding a popup leaves its handlers behind, and they must not run
            // with the next one.
            _clickHandlers[errorData.Code] = [];
        }

        // A call shows its popup when it takes long, and again when it has failed.
        if (onClick != null)
        {
            // The same action given twice is kept once, so one press does not repeat it.
            _clickHandlers[errorData.Code].AddUnique(onClick);
        }

        if (!isUp)
        {
            if (PopupFor(errorData, timeout) is not { } wanted)
            {
                return;
            }

            var popup = await _assetService.InstantiateAsset<GBErrorUIModule>(wanted.View);
            _activeErrorsPopups[errorData.Code] = popup;
            popup.Initialize(this);
            popup.Fill(errorData, wanted.Timeout);
        }

        if (buttonActive)
        {
            MakeErrorPopUpActive(errorData);
        }
    }

    public void HideErrorPopUp(ErrorData errorData)
    {
        if (_activeErrorsPopups.Remove(errorData.Code, out var popup))
        {
            popup.Close();
        }
    }

    public void OnOkClick(ErrorData errorData)
    {
        // Both entries go before the handlers run, so that a handler that fails again can bring up
        // a new popup for the same code. BaseErrorPopup.Answer has closed the popup before it
        // calls this.
        _activeErrorsPopups.Remove(errorData.Code);
        if (_clickHandlers.Remove(errorData.Code, out var handlers))
        {
            handlers.ForEach(handler => handler());
        }
    }

    /// <summary>
    /// A missing connection keeps the caller's timeout, while SomethingWentWrong takes the one in
    /// the module's data. For any other error the result is null, and ShowErrorPopUp returns
    /// without a popup.
    /// </summary>
    private (string View, float Timeout)? PopupFor(ErrorData errorData, float timeout) => errorData switch
    {
        _ when errorData.Equals(ServerErrors.NoInternetConnection) => (ErrorUIData.NoInternetConnection, timeout),
        _ when errorData.Equals(ServerErrors.SomethingWentWrong) =>
            (ErrorUIData.SomethingWentWrong, _moduleData.SomethingWrongErrorTimeout),
        _ => null,
    };
}
