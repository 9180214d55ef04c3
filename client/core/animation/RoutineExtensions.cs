using Scene.Objects;

namespace Client.Core.Animation;

public static class RoutineExtensions
{
    /// <summary>Plays something on a view for a module that goes on afterwards. With the view, it is over as well.</summary>
    public static Task Play(this Component view, IEnumerator<Wait> steps)
    {
        var end = new TaskCompletionSource();
        view.Play(steps, end);
        return end.Task;
    }

    /// <summary>The same for a module that has put what it waits for into an event.</summary>
    public static void Play(this Component view, IEnumerator<Wait> steps, TaskCompletionSource end)
    {
        if (view.IsActiveAndEnabled)
        {
            view.StartRoutine(Run(steps, end));
        }
        else
        {
            end.LetGoOn();
        }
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
