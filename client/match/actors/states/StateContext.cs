namespace Client.Match.Actors.States;

/// <summary>What a state learns of the one before it.</summary>
public sealed class StateContext
{
    public StateContext()
    {
    }

    public StateContext(StateContext other) => PreviousStateData = other.PreviousStateData;

    public StateActionData? PreviousStateData { get; set; }
}
