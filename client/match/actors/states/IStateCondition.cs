namespace Client.Match.Actors.States;

/// <summary>Something on the pitch that lets an athlete act by itself, without being told.</summary>
public interface IStateCondition
{
    string Name { get; }

    bool IsTrue();
}
