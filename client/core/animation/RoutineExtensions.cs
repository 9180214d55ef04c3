using Scene.Objects;

namespace Client.Core.Animation;

public static class RoutineExtensions
{
    /// <summary>Plays something on a view for a module that goes on afterwards. With the view, it is over as well.</summary>
    public static Task Play(this Component view, IEnumerator<Wait> steps)
    {
        var end = new TaskCompletionSource();
        if (view.IsActiveAndEnabled)
        {
            view.StartRoutine(Run(steps, end));
        }
        else
        {
            end.SetResult();
        }

        return end.Task;
    }

    private static IEnumerator<Wait> Run(IEnumerator<Wait> steps, TaskCompletionSource end)
    {
        try
        {
            yield return Wait.For(steps);
        }
        finally
        {
            end.LetGoOn();
        }
    }
}
