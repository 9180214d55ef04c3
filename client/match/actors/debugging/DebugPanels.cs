/*
 * Debug labels for athletes and the ball. The base panel owns the label, its tilt and its
 * visibility, which an event switches; each subclass only supplies Text, built anew on every
 * update from the actor or ball handed to its Set method.
 */
using Client.Core;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Actors.Debugging;

/// <summary>Words over something on the pitch, for debugging.</summary>
public abstract class GBMatchDebugPanel : BaseSceneBehaviour<IMatchActorsModuleInternal>
{
    private const float Pitch = 15f;

    [ViewPart] private readonly Label _display = null!;

    protected abstract string? Text { get; }

    protected override void ManagedAwake() =>
        SubscribeToEvent<SetActorDebugVisibilityEvent>(e => SceneObject.SetActive(e.IsVisible));

    protected override void Update()
    {
        // A null Text skips the whole step, so the label keeps its last words and rotation.
        if (IsInitialized && Text is { } text)
        {
            _display.Text = text;
            Transform.Rotation = Turn.Euler(Pitch, 0f, 0f);
        }
    }

    protected Vector2Int TileOf(Component thing) => _module.GetClosestTileTo(thing.Transform.Position);
}

/// <summary>What an athlete is doing.</summary>
public sealed class GBMatchActorDebug : GBMatchDebugPanel
{
    private GBMatchAthleteActor? _actor;

    /// <summary>
    /// Null until an actor is set and while that actor has no current state.
    /// </summary>
    protected override string? Text => _actor?.CurrentState is { } state
        ? $"{_actor.ShortID}<br>{state.State} {TileOf(_actor)}<br>{state.GpeActionId}<br>"
        : null;

    public void Set(GBMatchAthleteActor actor) => _actor = actor;
}

/// <summary>Whose the ball is, while it is in play.</summary>
public sealed class GBMatchBallDebug : GBMatchDebugPanel
{
    private GBMatchBallActor? _ball;
    /// <summary>
    /// Starts false and follows the collision event both ways, so no text is built before the first
    /// enabling event.
    /// </summary>
    private bool _isInPlay;

    protected override string? Text
    {
        get
        {
            if (_ball is null || !_isInPlay)
            {
                return null;
            }

            // Loose is asked first and hides a transition that holds at the same time.
            var state = _module.IsBallLoose ? "<br>loose" : _module.IsBallInTransition ? "<br>in transition" : string.Empty;
            var owner = Short("<br>", _module.GetAthleteWithBall());
            var receiver = Short(" ", _module.GetBallReceiver());
            var motion = _ball.IsMoving() ? " is moving" : string.Empty;
            return $"Ball<br>{TileOf(_ball)}{state}{owner}<color=#ffa500ff>{receiver}</color>{motion}";
        }
    }

    public void Set(GBMatchBallActor ball) => _ball = ball;

    protected override void ManagedAwake()
    {
        // Without the base call this panel would no longer react to the visibility event.
        base.ManagedAwake();
        SubscribeToEvent<SetBallCollisionRoutineEvent>(e => _isInPlay = e.Enabled);
    }

    /// <summary>
    /// Min keeps the range inside short ids: 12 characters are cut to 8, while 5 stay 5. Without an
    /// id, the prefix goes too.
    /// </summary>
    private static string Short(string before, string? id) => id is null ? string.Empty : before + id[..Math.Min(id.Length, 8)];
}
