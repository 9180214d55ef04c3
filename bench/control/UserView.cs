using System.Numerics;
using Bench.Matches;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Match.Input;
using Client.Match.Input.Controls;
using Client.Match.Selection;
using Scene.Input;
using Scene.Time;

namespace Bench.Control;

/// <summary>What the user does in a step and what becomes of it on the pitch. Places and directions are those of the stick.</summary>
public sealed class UserView(ClientMatch match)
{
    private readonly InputModule _input = match.Game.World.Input;
    private readonly IMatchActorsModule _actors = match.Module<IMatchActorsModule>();
    private readonly IFieldModule _field = match.Module<IFieldModule>();
    private readonly GBMatchBallActor _ball = match.Game.World.All<GBMatchBallActor>()[0];
    private readonly IMatchSelectionModule _selection = match.Module<IMatchSelectionModule>();
    private readonly KORVUJoystick _stick = match.Game.World.All<KORVUJoystick>()[0];
    private readonly PlayerActionData _permissions = match.Game.Root.GetRecord<PlayerActionData>();

    // So long somebody sees in a pass, a shot or a lunge what he has pressed, and waits for foot and ball to meet.
    private const int AnswerSteps = SceneClock.StepsPerSecond / 5;

    // In units a step: slower than that, nobody seems to run.
    private const float SlowestRun = 0.02f;
    private const float WidestTurn = 45f;

    private readonly HashSet<string> _held = [];
    private readonly HashSet<string> _heldBefore = [];
    private bool _isFree;
    private bool _hasBall;
    private Guid? _action;
    private int _actionSince;

    public IMatchModule Rules { get; } = match.Module<IMatchModule>();

    public int Step { get; private set; }

    /// <summary>Whom the user controls.</summary>
    public string Athlete { get; private set; } = string.Empty;

    public string? PreviousAthlete { get; private set; }

    public Vector2 Place { get; private set; }

    /// <summary>Of the last step.</summary>
    public Vector2 Way { get; private set; }

    public Vector2 Stick { get; private set; }

    public Vector2 PreviousStick { get; private set; }

    /// <summary>Whether the ball is in play and the clock runs.</summary>
    public bool IsPlaying { get; private set; }

    public string? Holder => Rules.GetBallData().HolderID;

    public bool HasHomeBall => Holder is { } holder && Rules.GetAthleteData(holder)?.Side == TeamSide.Home;

    public ActionState State => StateOf(Athlete);

    public ActionViewData? Action => _actors.GetCurrentAction(Athlete);

    /// <summary>Whether the athlete has begun something in this step.</summary>
    public bool HasNewAction { get; private set; }

    /// <summary>Whether the athlete goes where the stick points.</summary>
    public bool IsFree => _permissions.IsMoveAllowed && CanRun(Athlete);

    /// <summary>
    /// Whether the stick points somewhere, and the athlete neither goes there nor does what a button has asked for. Who receives a pass runs
    /// to the ball by himself.
    /// </summary>
    public bool IsRefused => !IsFree && Stick != Vector2.Zero && !IsFollowing && !IsAnswering && State != ActionState.ReceivePass;

    /// <summary>The same when the step began: a key may have taken the athlete up since.</summary>
    public bool WasFree { get; private set; }

    /// <summary>Whether the athlete had the ball when the step began.</summary>
    public bool HadBall { get; private set; }

    private bool IsFollowing => Way.Length() > SlowestRun && Degrees(Way, Stick) < WidestTurn;

    private bool IsAnswering =>
        State is ActionState.Pass or ActionState.Kick or ActionState.Tackle or ActionState.SlidingTackle && Step - _actionSince < AnswerSteps;

    public Vector2 Heading => Vector3.Transform(Vector3.UnitZ, _actors.GetPositionData(Athlete).Rotation).ConvertXZToVector2();

    public Vector2 BallPlace => _ball.Transform.Position.ConvertXZToVector2();

    public bool IsBallFree => _ball.IsFree();

    public bool IsBallFlying => IsBallFree && _ball.IsMoving();

    /// <summary>Where it flies.</summary>
    public Vector2 BallWay => _ball.BallMovementData?.Forward.ConvertXZToVector2() ?? Vector2.Zero;

    public bool WasPressed(string action) => _input.WasPressed(action);

    public bool WasReleased(string action) => _heldBefore.Contains(action) && !_input.IsDown(action);

    /// <summary>After each step of the game.</summary>
    public void Update()
    {
        _heldBefore.Clear();
        _heldBefore.UnionWith(_held);
        _held.Clear();
        _held.UnionWith(_input.Bindings.Actions.Where(_input.IsDown));
        Step++;
        PreviousAthlete = Athlete;
        Athlete = _selection.SelectedActor?.ID ?? string.Empty;
        var place = PlaceOf(Athlete);
        Way = Athlete == PreviousAthlete ? place - Place : Vector2.Zero;
        Place = place;
        (PreviousStick, Stick) = (Stick, _stick.Direction);
        IsPlaying = match.IsIn(MatchState.MatchStart) && Rules.IsFreePlay;
        var action = Action?.Guid;
        (HasNewAction, _action) = (action != _action, action);
        _actionSince = HasNewAction ? Step : _actionSince;
        (WasFree, _isFree) = (_isFree, IsFree);
        (HadBall, _hasBall) = (_hasBall, Holder == Athlete);
    }

    public ActionState StateOf(string athlete) => _actors.GetCurrentState(athlete);

    public bool CanRun(string athlete) => StateOf(athlete) is ActionState.None or ActionState.Idle or ActionState.Move;

    public Vector2 PlaceOf(string athlete) => _actors.GetPositionData(athlete).Position.ConvertXZToVector2();

    public Vector2 PlaceOf(Vector2Int tile) => _field.GetPositionOfTile(tile).ConvertXZToVector2();

    public static float Degrees(Vector2 a, Vector2 b) =>
        a == Vector2.Zero || b == Vector2.Zero
            ? 0f
            : float.RadiansToDegrees(MathF.Acos(Math.Clamp(Vector2.Dot(Vector2.Normalize(a), Vector2.Normalize(b)), -1f, 1f)));
}
