using Client.Core.Tools;

namespace Client.Core.Controllers;

/// <summary>Something happened in the match engine that the screen should know of.</summary>
public interface IGPEEventsController
{
    void OnEventReceived(GPEEventData eventData);
}

public enum GPEeventType
{
    Buff = 0,
    SwitchSelection = 3,
    BallPossessionChanged = 4,
    InRange = 6,
    OutOfRange = 7,
}

/// <param name="Type">What happened.</param>
/// <param name="AthleteID">The athlete concerned, if there is one.</param>
public record GPEEventData(GPEeventType Type, string? AthleteID)
{
    /// <summary>The first tile: nothing that is told has another aim.</summary>
    public Vector2Int To { get; init; }
}

public sealed record GPEEventDataWithData<TData>(GPEeventType Type, string? AthleteID, TData Data) : GPEEventData(Type, AthleteID);

[RegisteredAs<IGPEEventsController>]
public sealed class GPEEventsController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IGPEEventsController>(modules), IGPEEventsController
{
    public void OnEventReceived(GPEEventData eventData) => CallEach(module => module.OnEventReceived(eventData));
}
