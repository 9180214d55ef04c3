/*
 * Sets the culture, starts attribution, runs the modules' OnInit, sets up Firebase and the UI
 * camera, and then shows the loading screen twice, first with the logo and then with its default
 * type. StartGameFlow runs it before its other parts, so the culture is set ahead of the steps
 * that load or fetch data.
 */
using System.Globalization;
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Match.Presentation.Cameras;
using Client.Platform;
using Client.Ui.Screens.Loading;

namespace Client.Start;

/// <summary>Wakes every module and shows the first pictures.</summary>
public sealed class OpenGameStepFlow : SequenceFlow
{
    [Neighbour] private readonly ISingularService _attribution = null!;
    [Neighbour] private readonly IAppStateController _modules = null!;
    [Neighbour] private readonly IFirebaseService _firebase = null!;
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;

    public OpenGameStepFlow(BaseClient client)
        : base(client)
    {
        AddNext(UpdateGameSettings, nameof(UpdateGameSettings));
        AddNext(_attribution.Initialize, "singular.Initialize");
        AddNext(_modules.OnInit, "OnInit()");
        AddNext(_firebase.Setup, "Firebase Setup");
        AddNext(_uiCamera.InitializeUICamera, "InitializeUICamera");
        AddNext(() => _loading.ShowLoading(new ShowLoadingScreenEvent(LoadingScreenType.Logo, Source: "open_app")), "Show Logo");
        AddNext(() => _loading.ShowLoading(new ShowLoadingScreenEvent(Source: "open_app")), "Show Loading");
    }

    // A comma must never become a decimal point, wherever the game is played.
    private static void UpdateGameSettings()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        // The line above reaches only the running context. Threads that have no culture of their
        // own take this default, and so also write one and a half as 1.5, not as 1,5.
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
    }
}
