using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Driver;

/// <summary>
/// Plays a match without a window, bots against bots. Athletes run to where they decided to go, the ball flies, and every contact is
/// reported to the engine, as the client's pitch does it.
/// </summary>
public sealed class HeadlessMatch
{
    public const float StepSeconds = 1f / 60;

    private const float DribbleReach = 0.45f;

    private readonly MatchObserver _control;
    private readonly ConfigSuite _config;
    private readonly AthleteCourses _courses;
    private readonly List<PitchAthlete> _updateOrder;
    private BallFlight? _flight;
    private float _clock;

    public HeadlessMatch(IMatchControl control, ConfigSuite config)
    {
        _control = new MatchObserver(control);
        _config = config;
        Athletes = [.. control.Board.Athletes.Values.Select(a => new PitchAthlete(a))];
        Chance = new SeededRandom(control.Board.Rng.Seed, control.Board.Rng.Index);
        _courses = new AthleteCourses(this);
        _updateOrder = [.. Athletes];
        PutInPlace();
    }

    public List<PitchAthlete> Athletes { get; }

    public PitchBall Ball { get; } = new();

    public MatchFigures Figures => _control.Figures;

    /// <inheritdoc cref="MatchObserver.Story"/>
    public IReadOnlyList<MatchMoment> Story => _control.Story;

    /// <summary>Where a rebound goes is the pitch's chance, not the engine's: it must not take draws from the match.</summary>
    internal SeededRandom Chance { get; }

    internal BoardData Board => _control.Board;

    /// <summary>The athlete at whose feet the ball is. A ball that has been played is nobody's, though it may not have left yet.</summary>
    internal PitchAthlete? Holder => Board.Ball.HolderId is { } id ? Find(id) : null;

    public MatchFigures Play()
    {
        while (!_control.IsMatchComplete())
        {
            Step();
        }

        Figures.End();
        return Figures;
    }

    public void Step()
    {
        _clock += StepSeconds;

        // Whoever moves first gets there first, so the sides take turns.
        _updateOrder.Reverse();
        foreach (var athlete in _updateOrder)
        {
            if (!athlete.Continue())
            {
                Decide(athlete);
            }

            _courses.SeizeChance(athlete);
        }

        MoveBall();
        Board.UpdateTime(_clock);
    }

    internal PitchAthlete Find(string id) => Athletes.Find(a => a.Id == id)!;

    internal bool IsInGoal(Vector2 point, AthleteTeamSide shootingSide) =>
        _config.Presets(shootingSide).Areas[BoardAreas.OpponentGate].IsInside(point.Round());

    internal List<BoardEvent>? Execute(AthleteAction action) => Report(_control.ExecuteAction(action, View()));

    /// <summary>Tells the engine that a contact has happened which it had decided beforehand.</summary>
    internal List<BoardEvent>? Collide(IntentChallengeEvent intent) => Report(_control.ExecuteCollisionEvent(intent, View()));

    internal List<BoardEvent>? Collide(AthleteActionType collision, PitchAthlete athlete) =>
        Report(_control.ExecuteCollisionAction(collision, athlete.Id, View()));

    /// <summary>A goalkeeper has caught a shot.</summary>
    internal void Hold(PitchAthlete keeper) => Report(_control.SetGoalieSave(keeper.Data.Side));

    internal void Release(Vector2 target, float speed, IEnumerable<BallTouch> touches)
    {
        Ball.Fly(target, speed);
        _flight = new BallFlight(touches);
    }

    /// <summary>
    /// The ball bounces away from where it is and then lies free. It comes down inside. Close to a line it rolls over that, but not between
    /// the posts.
    /// </summary>
    /// <param name="direction">The middle of the cone into which it bounces.</param>
    /// <param name="cone">Its width in degrees.</param>
    internal void Rebound(Vector2 direction, int cone, float from, float to)
    {
        var length = from + ((to - from) * Chance.Next(0, 1000) / 1000f);
        var spread = Vector2Extensions.LookAtCartesianAngle(Chance.Next(-cone / 2, (cone / 2) + 1));
        var turned = new Vector2((direction.X * spread.X) - (direction.Y * spread.Y), (direction.X * spread.Y) + (direction.Y * spread.X));
        var inside = _config.HomePresets.Areas[BoardAreas.MoveZone];
        var landing = (Ball.Position + (turned * length)).Clamp(inside);
        var end = (landing + (turned * PitchPace.Roll)).Clamp(Board.Area);
        var isKept = inside.IsInside(end) || IsInGoal(end, AthleteTeamSide.Home) || IsInGoal(end, AthleteTeamSide.Away);
        Release(isKept ? landing : end, PitchPace.Rebound, []);
    }

    private void Decide(PitchAthlete athlete)
    {
        var decision = _control.PickActionBehavior(athlete.Id, View(), payload: null);
        athlete.Begin(decision.Ok ? _courses.Of(athlete, decision.Value) : _courses.Stand(athlete), isFree: true);
        athlete.Continue();
    }

    private void MoveBall()
    {
        if (Holder is { } holder)
        {
            Ball.Stop();
            Ball.Position = holder.Position + (Vector2Extensions.LookAtWorldAngle((int)holder.Facing) * DribbleReach);
            return;
        }

        var hasArrived = Ball.Step();
        foreach (var touch in _flight?.Step() ?? [])
        {
            if (_courses.Touch(touch))
            {
                _flight = null;
                return;
            }
        }

        if (hasArrived)
        {
            _flight = null;
            Arrive();
        }
    }

    private void Arrive()
    {
        var side = Board.Ball.Possession ?? AthleteTeamSide.Home;
        if (Board.Ball.State == BallState.InTransition && IsInGoal(Ball.Position, side))
        {
            Report(_control.Goal(side));
            return;
        }

        // The engine judges by the ball's place on the board, which this call does not bring up to date.
        Board.UpdateEntities(View());
        Report(_control.SetLooseBall(View()));
    }

    private List<BoardEvent>? Report(GPEResult<List<BoardEvent>> result)
    {
        if (!result.Ok)
        {
            return null;
        }

        if (result.Value.Exists(e => e is BoardStateEvent))
        {
            PutInPlace();
        }

        return result.Value;
    }

    /// <summary>After a stop of play everybody stands where the engine has put them.</summary>
    private void PutInPlace()
    {
        _flight = null;
        Ball.Stop();
        Ball.Position = Board.Ball.Cords;
        foreach (var athlete in Athletes)
        {
            athlete.Position = athlete.Data.Cords;
            athlete.Facing = athlete.Data.LookAt;
            athlete.Rest();
        }
    }

    private BoardTimeViewData View() =>
        new(_clock, Athletes.ConvertAll(a => a.View), new BallViewData(Holder?.Tile ?? Ball.Position.Round()));
}
