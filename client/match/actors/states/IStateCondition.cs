namespace Client.Match.Actors.States;

/// <summary>What lets a state begin without a decision of the engine.</summary>
public interface IStateCondition
{
    /// <summary>For people who look at a running match.</summary>
    string Name { get; }

    bool IsTrue();
}
