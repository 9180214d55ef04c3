using Engine.Actions.Tutorial;

namespace Client.Core.Controllers;

/// <summary>The engine of the guided match has moved on.</summary>
public interface ITutorialEventController
{
    Task OnTutorialCompleted(TutorialCompleteEvent completed);

    Task OnChapterBegan(TutorialNewChapterEvent chapter);

    Task OnChapterRestarted(TutorialRestartChapterEvent restarted);
}

[RegisteredAs<ITutorialEventController>]
public sealed class TutorialEventController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<ITutorialEventController>(modules), ITutorialEventController
{
    public async Task OnTutorialCompleted(TutorialCompleteEvent completed)
    {
        foreach (var listener in Listeners)
        {
            await listener.OnTutorialCompleted(completed);
        }
    }

    public async Task OnChapterBegan(TutorialNewChapterEvent chapter)
    {
        foreach (var listener in Listeners)
        {
            await listener.OnChapterBegan(chapter);
        }
    }

    public async Task OnChapterRestarted(TutorialRestartChapterEvent restarted)
    {
        foreach (var listener in Listeners)
        {
            await listener.OnChapterRestarted(restarted);
        }
    }
}
