using Scene;

namespace Client.Match.Input;

/// <summary>
/// Remembers what was pressed while there was no button for it or nobody to obey, and presses it as soon as there is: that is how first-time
/// passes and shots are played.
/// </summary>
internal sealed class EarlyPresses(World world, IMatchInputModuleInternal module)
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
            Keep(pressed);
        }
    }

    /// <summary>What a button has just done came to nothing if the user is getting another athlete at the moment.</summary>
    public void KeepIfRefused(string action)
    {
        if (!module.IsInputAllowed)
        {
            Keep(action);
        }
    }

    /// <summary>The buttons are there.</summary>
    public void Replay()
    {
        if (_action != null && module.IsInputAllowed && (world.Time.Elapsed - _pressedAt > Memory || world.Input.TryPress(_action)))
        {
            _action = null;
        }
    }

    public void Forget() => _action = null;

    private void Keep(string action) => (_action, _pressedAt) = (action, world.Time.Elapsed);
}
