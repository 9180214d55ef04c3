/*
 * Tells the listening modules that the match clock runs or stands; no state is kept here, so two
 * OnPlayed calls in a row are both passed on.
 */
namespace Client.Core.Controllers;

/// <summary>The match clock runs or stands.</summary>
public interface IMatchTimerController
{
    void OnPlayed();

    void OnPaused();
}

[RegisteredAs<IMatchTimerController>]
public sealed class MatchTimerController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IMatchTimerController>(modules), IMatchTimerController
{
    public void OnPlayed() => CallEach(module => module.OnPlayed());

    public void OnPaused() => CallEach(module => module.OnPaused());
}
