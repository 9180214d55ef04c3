using Client.Core.Flows;

namespace Client.Core.Start;

/// <summary>From the program's start to a game that can be played.</summary>
public sealed class StartGameFlow : SequenceFlow
{
    public StartGameFlow(BaseClient client)
        : base(client)
    {
        var flows = client.Factories.Get<IFlowFactory>();
        AddNext(() => flows.Create<OpenGameStepFlow>().ExecuteAsync());
    }
}
