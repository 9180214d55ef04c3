using Scene.Time;

namespace Scene.Objects;

/// <summary>Runs all routines of a world, in the order in which they were started.</summary>
public sealed class RoutineRunner(GameTime time, FailureLog failures)
{
    private readonly List<Routine> _routines = [];

    internal Routine Start(Component owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        if (!owner.SceneObject.IsActiveInHierarchy || !owner.IsAlive())
        {
            routine.Stop();
            failures.Report(owner.Name, new InvalidOperationException($"'{owner.Name}' is inactive and cannot start a routine."));
            return routine;
        }

        _routines.Add(routine);
        Run(routine);
        return routine;
    }

    internal void StopAll(Component owner)
    {
        foreach (var routine in _routines.ToArray())
        {
            if (routine.Owner == owner)
            {
                routine.Stop();
            }
        }
    }

    internal void Advance(bool isEndOfStep)
    {
        var count = _routines.Count;
        for (var i = 0; i < count; i++)
        {
            var routine = _routines[i];
            if (routine.IsRunning && (routine.Owner.IsDestroyed || !routine.Owner.SceneObject.IsActiveInHierarchy))
            {
                routine.Stop();
            }
            else if (routine.IsRunning && routine.WaitsForEndOfStep == isEndOfStep)
            {
                Run(routine);
            }
        }

        _routines.RemoveAll(routine => !routine.IsRunning);
    }

    private void Run(Routine routine)
    {
        try
        {
            routine.Advance(time);
        }
        catch (Exception failure)
        {
            routine.HasFailed = true;
            routine.Stop();
            failures.Report($"{routine.Owner.Name}/{routine.Owner.GetType().Name}", failure);
        }
    }
}
