namespace Client.Match.Actors.States;

/// <summary>A state that other athletes look at. Each has an interface of its own that derives from this one.</summary>
public interface IExternalState
{
    ActionState State { get; }
}

/// <summary>Finds the states of other athletes.</summary>
public interface IExternalStateProvider
{
    /// <summary>The athlete's state of that kind while it is the current one, or while the athlete has none yet.</summary>
    T? GetState<T>(string athleteId)
        where T : class, IExternalState;
}
