using Scene;

namespace Client.Match.Input;

/// <summary>
/// Remembers what was pressed while a pass was on its way and there was no button for it, and presses it as soon as there is one: that is
/// how first-time passes and shots are played.
/// </summary>
internal sealed class EarlyPresses(World world)
{
    private const float Memory = 0.25f;

    /// <summary>What can be done with the ball.</summary>
    public static readonly IReadOnlyList<string> Actions = ["pass", "lob", "shoot", "skill"];

    private string? _action;
    private double _pressedAt;

    /// <summary>A press would go nowhere in this step.</summary>
    public void Listen()
    {
        if (Actions.FirstOrDefault(world.Input.WasPressed) is { } pressed)
        {
            (_action, _pressedAt) = (pressed, world.Time.Elapsed);
        }
    }

    /// <summary>The buttons for it are there.</summary>
    public void Replay()
    {
        if (_action != null && (world.Time.Elapsed - _pressedAt > Memory || world.Input.TryPress(_action)))
        {
            _action = null;
        }
    }

    public void Forget() => _action = null;
}
