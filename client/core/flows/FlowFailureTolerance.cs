namespace Client.Core.Flows;

/// <summary>What follows when a step fails.</summary>
public enum FlowFailureTolerance
{
    /// <summary>The flow ends, and its fallback runs if it has one.</summary>
    FallBack = 0,

    /// <summary>The flow ends, and nothing else follows.</summary>
    StopExecution = 1,

    /// <summary>The step counts as done.</summary>
    ContinueExecution = 2,
}
