using Scene.Objects;

namespace Client.Match.Actors;

/// <summary>Runs work of states that stretches over several steps.</summary>
public interface IMatchActorRoutinesHandler
{
    Routine StartRoutine(IEnumerator<Wait> steps);

    /// <summary>One that has ended may be stopped, too.</summary>
    void StopRoutine(Routine? routine);
}
