/*
 * Announces half time and extra time to the listening modules as plain calls without data, made
 * synchronously, so a listener cannot make the caller wait for asynchronous work.
 */
namespace Client.Core.Controllers;

/// <summary>The periods of a match.</summary>
public interface ITimeEventsController
{
    void OnHalfTime();

    void OnExtraTime();
}

[RegisteredAs<ITimeEventsController>]
public sealed class TimeEventsController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<ITimeEventsController>(modules), ITimeEventsController
{
    public void OnHalfTime() => CallEach(module => module.OnHalfTime());

    public void OnExtraTime() => CallEach(module => module.OnExtraTime());
}
