using Client.Core;
using Client.Match.Presentation.Cameras;
using Client.Platform.Analytics;
using Client.Server;
using Scene.Layout;

namespace Client.Ui.Screens.Errors;

[RegisteredAs<IErrorUIModule>]
public sealed class ErrorUIModule(BaseClient client) : BaseModule<ErrorUIData>(client), IErrorUIModule, IErrorUIModuleInternal
{
    private static readonly Dictionary<ErrorData, string> Views = new()
    {
        [ServerErrors.NoInternetConnection] = ErrorUIData.NoInternetConnection,
        [ServerErrors.SomethingWentWrong] = ErrorUIData.SomethingWentWrong,
        [ServerErrors.CannotSave] = ErrorUIData.CannotSave,
        [ServerErrors.MatchRefused] = ErrorUIData.MatchRefused,
        [ServerErrors.NoMatchSummary] = ErrorUIData.NoMatchSummary,
        [ServerErrors.MatchCannotBegin] = ErrorUIData.SomethingWrongLobbyEnterMatch,
    };

    private readonly Dictionary<long, Popup> _activeErrorsPopups = [];
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;

    public void MakeErrorPopUpActive(ErrorData errorData)
    {
        if (_activeErrorsPopups.GetValueOrDefault(errorData.Code) is { } popup)
        {
            popup.HasButton = true;
            popup.View?.Activate();
        }
    }

    public async Task ShowErrorPopUp(ErrorData errorData, Action? onClick, float timeout, bool buttonActive)
    {
        var isNew = !_activeErrorsPopups.TryGetValue(errorData.Code, out var popup);
        popup ??= _activeErrorsPopups[errorData.Code] = new Popup();

        popup.OnClick = onClick;
        if (buttonActive)
        {
            MakeErrorPopUpActive(errorData);
        }

        if (!isNew && errorData != ServerErrors.NotEnoughEnergy)
        {
            return;
        }

        try
        {
            popup.View = await Create(errorData, timeout);
        }
        finally
        {
            if (popup.View is null && _activeErrorsPopups.GetValueOrDefault(errorData.Code) == popup)
            {
                // The next time may go better.
                _activeErrorsPopups.Remove(errorData.Code);
            }
        }

        if (_activeErrorsPopups.GetValueOrDefault(errorData.Code) != popup)
        {
            // The error was hidden while its view was being made.
            popup.View?.SceneObject.Destroy();
        }
        else if (popup.HasButton)
        {
            popup.View?.Activate();
        }
    }

    public void HideErrorPopUp(ErrorData errorData)
    {
        _activeErrorsPopups.Remove(errorData.Code);
        Broadcaster.Broadcast(new CloseErrorPopupEvent(errorData.Code));
    }

    public bool IsUp(ErrorData errorData) => _activeErrorsPopups.ContainsKey(errorData.Code);

    public Action? OnOkClick(ErrorData errorData) =>
        _activeErrorsPopups.Remove(errorData.Code, out var popup) ? popup.OnClick : null;

    /// <returns>None for an error without a popup.</returns>
    private async Task<BaseErrorPopup?> Create(ErrorData errorData, float timeout)
    {
        if (errorData == ServerErrors.NotEnoughEnergy)
        {
            var offer = await Create<GBNotEnoughEnergyPopUp>(ErrorUIData.NotEnoughEnergy, errorData);
            _analytics.Track(new OutOfEnergyAnalyticEvent());
            _uiCamera.SetOnUICamera(offer.SceneObject.GetComponent<Canvas>()!);
            return offer;
        }

        if (!Views.TryGetValue(errorData, out var view))
        {
            return null;
        }

        var popup = await Create<GBErrorUIModule>(view, errorData);
        Broadcaster.Broadcast(new SetTimeoutEvent(
            errorData == ServerErrors.SomethingWentWrong ? _moduleData.SomethingWrongErrorTimeout : timeout));
        return popup;
    }

    private async Task<BaseErrorPopup> Create<TPopup>(string asset, ErrorData errorData)
        where TPopup : BaseErrorPopup
    {
        var popup = await _assetService.InstantiateAsset<TPopup>(asset);
        popup.CurrentErrorCode = errorData;
        popup.Initialize(this);
        return popup;
    }

    /// <summary>One for each error: its button must not do what another one was about.</summary>
    private sealed class Popup
    {
        public Action? OnClick { get; set; }

        public bool HasButton { get; set; }

        public BaseErrorPopup? View { get; set; }
    }
}
