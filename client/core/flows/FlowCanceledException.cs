namespace Client.Core.Flows;

/// <summary>Raised by a step to end its flow, whatever the step's tolerance.</summary>
public sealed class FlowCanceledException : Exception
{
    public FlowCanceledException()
    {
    }

    public FlowCanceledException(string message)
        : base(message)
    {
    }

    public FlowCanceledException(string message, Exception innerException)
        : base(message, innerException)
    {
    }
}
