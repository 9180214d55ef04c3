using System.Globalization;
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Match.Presentation.Cameras;
using Client.Platform;

namespace Client.Start;

/// <summary>Wakes every module and shows the first pictures.</summary>
public sealed class OpenGameStepFlow : SequenceFlow
{
    public OpenGameStepFlow(BaseClient client)
        : base(client)
    {
        AddNext(UpdateGameSettings, nameof(UpdateGameSettings));
        AddNext(client.Services.Get<ISingularService>().Initialize, "singular.Initialize");
        AddNext(client.Controllers.Get<IAppStateController>().OnInit, "OnInit()");
        AddNext(client.Services.Get<IFirebaseService>().Setup, "Firebase Setup");
        AddNext(client.Modules.Get<IUICameraModule>().InitializeUICamera, "InitializeUICamera");
    }

    // A comma must never become a decimal point, wherever the game is played.
    private static void UpdateGameSettings()
    {
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
        CultureInfo.DefaultThreadCurrentUICulture = CultureInfo.InvariantCulture;
    }
}
