/*
 * Starts attribution, runs the modules' second phase, recovers purchases, and loads lobby, rank,
 * athlete and match settings data. StartGameFlow runs it after the session flow, whose player
 * several of these steps concern, and before LaunchGameStepFlow, which opens the lobby or a match.
 */
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Athletes;
using Client.Features.Lobby;
using Client.Features.Lobby.Identity;
using Client.Features.Missions.Leagues;
using Client.Features.Rewards.Purchasing;
using Client.Match.Setup;
using Client.Platform;
using Client.Server;

namespace Client.Start;

/// <summary>With a session at hand: every module's second phase, and the data that the first screens need.</summary>
public sealed class PrepareGameStartStepFlow : SequenceFlow
{
    [Neighbour] private readonly ISingularService _attribution = null!;
    [Neighbour] private readonly ISessionModule _session = null!;
    [Neighbour] private readonly IAppStateController _modules = null!;
    [Neighbour] private readonly IPurchaseService _purchases = null!;
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly ILeaguesModule _leagues = null!;
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IBoardSetter _board = null!;

    public PrepareGameStartStepFlow(BaseClient client)
        : base(client)
    {
        AddNext(_attribution.Start, "Singular Start");
        // DaysSinceJoined is read when the step runs, not when the flow is built.
        AddNext(() => _attribution.AttemptReportRetention(_session.DaysSinceJoined));
        AddNext(_modules.GameLoadedAndInitialised, "GameLoadedAndInitialised");
        AddNext(_purchases.RecoverIfNeeded, "Recover lost purchases");
        AddNext(_identity.CreatePlayerFlag, "Create Player Flag if possible");
        // Queued whether or not a match will be recovered, since that is only found out in
        // LaunchGameStepFlow.
        AddNext(_lobby.GetLobbyScene, "Get Lobby Data");
        // The rank status and the catalog are the two steps added as parallel; the owned athletes
        // are added as an ordinary step after the catalog.
        AddParallel(_leagues.GetRankStatus, "Get rank data");
        AddParallel(_athletes.UpdateAthletesCatalog, "Update athletes catalog");
        AddNext(_athletes.UpdateOwnedAthletes, "Update owned athletes data");
        AddNext(_board.LoadStaticConfig, "Match Settings loaded");
    }
}
