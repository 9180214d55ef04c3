using Client.Core;
using Client.Core.Flows;
using Client.Platform;
using Client.Server;
using Client.Ui.Screens.Loading;

namespace Client.Start;

/// <summary>From the program's start to a game that can be played. A part that fails ends by itself, and the next one follows.</summary>
public sealed class StartGameFlow : SequenceFlow
{
    [Neighbour] private readonly IFlowFactory _flows = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly ISingularService _attribution = null!;
    [Neighbour] private readonly ISessionModule _session = null!;

    public StartGameFlow(BaseClient client)
        : base(client)
    {
        AddNext(Run<OpenGameStepFlow>);
        AddNext(Run<SetupGameStepFlow>);
        AddNext(Run<CreateUserSessionStepFlow>);
        AddNext(Run<PrepareGameStartStepFlow>);
        AddNext(Run<LaunchGameStepFlow>);

        // Also after steps that have failed: behind the loading screen no popup could be seen or pressed.
        AddNext(_loading.HideLoading, "Hide Loading");

        AddNext(() => _attribution.ReportAppLaunch(_session.GetPlayerID()), "singular.ReportAppLaunch");
    }

    // Built only now: each part asks for its collaborators when it is built.
    private Task Run<TFlow>()
        where TFlow : SequenceFlow => _flows.Create<TFlow>().ExecuteAsync();
}
