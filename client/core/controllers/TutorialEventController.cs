/*
 * Passes the tutorial engine's events on to the listening modules, one at a time. The returned
 * task ends when the last listener has finished, so a slow one delays those after it. A failure
 * ends the round and surfaces when the task is awaited.
 */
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
    public Task OnTutorialCompleted(TutorialCompleteEvent completed) => CallInTurn(module => module.OnTutorialCompleted(completed));

    public Task OnChapterBegan(TutorialNewChapterEvent chapter) => CallInTurn(module => module.OnChapterBegan(chapter));

    public Task OnChapterRestarted(TutorialRestartChapterEvent restarted) => CallInTurn(module => module.OnChapterRestarted(restarted));
}
