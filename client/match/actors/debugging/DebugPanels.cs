using Client.Core;
using Client.Match.Actors.Ball;
using Client.Match.Presentation.Cameras;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Actors.Debugging;

/// <summary>Words over something on the pitch, for whoever builds the game.</summary>
public abstract class GBMatchDebugPanel : BaseSceneBehaviour<IMatchActorsModuleInternal>
{
    private const float Pitch = 15f;

    [ViewPart] private readonly Label _display = null!;

    protected abstract string? Text { get; }

    protected override void ManagedAwake()
    {
        SceneObject.GetComponent<Canvas>()!.WorldCamera = BaseClient.Instance?.Modules.Get<IUICameraModule>().Camera;
    }

    protected override void Update()
    {
        if (IsInitialized && Text is { } text)
        {
            _display.Text = text;
            Transform.Rotation = Turn.Euler(Pitch, 0f, 0f);
        }
    }

    protected string TileOf(Component thing)
    {
        var tile = _module.GetClosestTileTo(thing.Transform.Position);
        return $"{tile.X}:{tile.Y}";
    }
}

/// <summary>What an athlete is doing.</summary>
public sealed class GBMatchActorDebug : GBMatchDebugPanel
{
    private GBMatchAthleteActor? _actor;

    protected override string? Text => _actor?.CurrentState is { } state
        ? $"{_actor.ShortID}\n{state.State} {TileOf(_actor)}\n{state.GpeActionId}"
        : null;

    public void Set(GBMatchAthleteActor actor) => _actor = actor;
}

/// <summary>Whose the ball is.</summary>
public sealed class GBMatchBallDebug : GBMatchDebugPanel
{
    private GBMatchBallActor? _ball;

    protected override string? Text
    {
        get
        {
            if (_ball is null)
            {
                return null;
            }

            var state = _module.IsBallLoose ? "loose" : _module.IsBallInTransition ? "in transition" : string.Empty;
            var motion = _ball.IsMoving() ? " is moving" : string.Empty;
            var (owner, receiver) = (Short(_module.GetAthleteWithBall()), Short(_module.GetBallReceiver()));
            return $"Ball {TileOf(_ball)}\n{state}\n{owner} {receiver}{motion}";
        }
    }

    public void Set(GBMatchBallActor ball) => _ball = ball;

    private static string Short(string? id) => id?[..Math.Min(id.Length, 8)] ?? string.Empty;
}
