using Client.Core;
using Client.Server;

namespace Client.Ui.Errors;

[RegisteredAs<IErrorUIModule>]
public sealed class ErrorUIModule(BaseClient client) : BaseModule<ErrorUIData>(client), IErrorUIModule, IErrorUIModuleInternal
{
    private readonly Dictionary<long, GBErrorUIModule> _activeErrorsPopups = [];

    // Each popup has its own: its button must not repeat what another call was about.
    private readonly Dictionary<long, Action?> _clickHandlers = [];

    public void MakeErrorPopUpActive(ErrorData errorData) => _activeErrorsPopups.GetValueOrDefault(errorData.Code)?.Activate();

    public async Task ShowErrorPopUp(ErrorData errorData, Action? onClick, float timeout, bool buttonActive)
    {
        _clickHandlers[errorData.Code] = onClick;
        if (!_activeErrorsPopups.ContainsKey(errorData.Code))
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
        _activeErrorsPopups.Remove(errorData.Code);
        if (_clickHandlers.Remove(errorData.Code, out var handler))
        {
            handler?.Invoke();
        }
    }

    private (string View, float Timeout)? PopupFor(ErrorData errorData, float timeout) => errorData switch
    {
        _ when errorData.Equals(ServerErrors.NoInternetConnection) => (ErrorUIData.NoInternetConnection, timeout),
        _ when errorData.Equals(ServerErrors.SomethingWentWrong) => (ErrorUIData.SomethingWentWrong, _moduleData.SomethingWrongErrorTimeout),
        _ => null,
    };
}
