using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Athletes;
using Client.Features.Identity;
using Client.Features.Leagues;
using Client.Features.Lobby;
using Client.Match.Setup;
using Client.Platform;
using Client.Platform.Purchases;
using Client.Server;

namespace Client.Start;

/// <summary>With a session at hand: every module's second phase, and the data that the first screens need.</summary>
public sealed class PrepareGameStartStepFlow : SequenceFlow
{
    public PrepareGameStartStepFlow(BaseClient client)
        : base(client)
    {
        var attribution = client.Services.Get<ISingularService>();
        AddNext(attribution.Start, "Singular Start");
        AddNext(() => attribution.AttemptReportRetention(client.Modules.Get<ISessionModule>().DaysSinceJoined));
        AddNext(client.Controllers.Get<IAppStateController>().GameLoadedAndInitialised, "GameLoadedAndInitialised");
        AddNext(client.Services.Get<IPurchaseService>().RecoverIfNeeded, "Recover lost purchases");
        AddNext(client.Modules.Get<IPlayerIdentityModule>().CreatePlayerFlag, "Create Player Flag if possible");
        var athletes = client.Modules.Get<IAthletesProviderModule>();
        AddNext(client.Modules.Get<ILobbyModule>().GetLobbyScene, "Get Lobby Data");
        AddParallel(client.Modules.Get<ILeaguesModule>().GetRankStatus, "Get rank data");
        AddParallel(athletes.UpdateAthletesCatalog, "Update athletes catalog");
        AddNext(athletes.UpdateOwnedAthletes, "Update owned athletes data");
        AddNext(client.Modules.Get<IBoardSetter>().LoadStaticConfig, "Match Settings loaded");
    }
}
