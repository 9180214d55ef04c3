using Client.Core;
using Client.Core.Controllers;

namespace Client.Features.Tutorial;

/// <summary>Goes along with a lesson from its beginning to its end.</summary>
public interface ITutorialStateController
{
    /// <summary>The lesson has been read.</summary>
    Task OnTutorialInitialise(TutorialSO tutorial) => Task.CompletedTask;

    /// <summary>A lesson is due. Nothing of it is known yet.</summary>
    void OnTutorialStart()
    {
    }

    /// <summary>Ends when the event has had its effect, such as a button that the player was to press.</summary>
    Task OnPlayEvent(TutorialEvent tutorialEvent);

    void OnTutorialEnd()
    {
    }

    /// <summary>After <see cref="OnTutorialEnd"/>: nothing plays any more.</summary>
    void OnTutorialExited()
    {
    }

    /// <summary>The lesson has given way, in place of both others.</summary>
    void OnTutorialKilledSilently()
    {
    }
}

[RegisteredAs<ITutorialStateController>]
public sealed class TutorialStateController(BaseClient client)
    : BaseGenericEventsController<ITutorialStateController>(client.Modules), ITutorialStateController
{
    public Task OnTutorialInitialise(TutorialSO tutorial) => CallAll(listener => listener.OnTutorialInitialise(tutorial));

    public void OnTutorialStart() => CallAll(listener => listener.OnTutorialStart());

    public Task OnPlayEvent(TutorialEvent tutorialEvent) => CallAll(listener => listener.OnPlayEvent(tutorialEvent));

    public void OnTutorialEnd() => CallAll(listener => listener.OnTutorialEnd());

    public void OnTutorialExited() => CallAll(listener => listener.OnTutorialExited());

    public void OnTutorialKilledSilently() => CallAll(listener => listener.OnTutorialKilledSilently());

    /// <summary>A lesson goes on without what fails.</summary>
    private Task CallAll(Func<ITutorialStateController, Task> call) =>
        CallTogether(listener => client.Attempt(() => call(listener), listener.GetType().Name));

    /// <summary>Calls all listeners, also after one has failed: each has something to clear up.</summary>
    private void CallAll(Action<ITutorialStateController> call) => CallEach(listener =>
    {
        try
        {
            call(listener);
        }
        catch (Exception failure)
        {
            client.Failures.Report(listener.GetType().Name, failure);
        }
    });
}
