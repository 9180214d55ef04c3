namespace Client.Match.Actors.States;

/// <summary>What lets a state begin that nobody has decided for.</summary>
public interface IStateCondition
{
    /// <summary>For people who look at a running match.</summary>
    string Name { get; }

    bool IsTrue();
}
