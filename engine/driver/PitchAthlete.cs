using Engine.Board;

namespace Engine.Driver;

/// <summary>A body on the pitch. What it is doing is a course that goes on with every step until it ends or is broken off.</summary>
public sealed class PitchAthlete(AthleteData data)
{
    private const float BodyTurn = 15;

    private IEnumerator<Pause>? _course;

    public AthleteData Data { get; } = data;

    public string Id => Data.Id;

    public Vector2 Position { get; set; } = data.Cords;

    /// <summary>A world angle with fractions.</summary>
    public float Facing { get; set; } = data.LookAt;

    public Vector2 Tile => Position.Round();

    /// <summary>Whether the athlete may drop what it is doing for a loose ball or a chance to press.</summary>
    public bool IsFree { get; set; } = true;

    /// <summary>Whether the athlete is on its way somewhere by its own decision.</summary>
    public bool IsRunning { get; set; }

    /// <summary>Whether somebody is going for the ball at this athlete's feet.</summary>
    public bool IsChallenged { get; set; }

    /// <summary>Seconds that the athlete has run beside the opponent with the ball.</summary>
    public float BesideHolder { get; set; }

    public AthleteViewData View => new(Id, Tile, (int)Facing % 360);

    public void Begin(IEnumerable<Pause> course, bool isFree)
    {
        _course = course.GetEnumerator();
        IsFree = isFree;
        IsRunning = false;
        IsChallenged = false;
    }

    /// <summary>Goes on with the course; false when there is none left.</summary>
    public bool Continue()
    {
        var course = _course;
        if (course?.MoveNext() == true)
        {
            return true;
        }

        // A contact can have given this athlete something new to do while it ended the old.
        if (ReferenceEquals(course, _course))
        {
            _course = null;
        }

        return _course is not null;
    }

    public void Rest() => _course = null;

    /// <summary>Runs towards a point; true when it is reached.</summary>
    public bool MoveTo(Vector2 target, float speed)
    {
        var way = target - Position;
        var length = way.Length();
        if (length < 0.2f)
        {
            return true;
        }

        Position += way * MathF.Min(1, speed * HeadlessMatch.StepSeconds / length);
        Turn(Difference(target) * MathF.Min(1, BodyTurn * HeadlessMatch.StepSeconds));
        return false;
    }

    /// <summary>Turns on the spot at a steady rate; true when the athlete faces the point.</summary>
    public bool Face(Vector2 target, float degrees)
    {
        var difference = Difference(target);
        Turn(Math.Clamp(difference, -degrees, degrees));
        return MathF.Abs(difference) <= degrees;
    }

    private float Difference(Vector2 target)
    {
        var way = target - Position;
        return way.LengthSquared() < 0.01f ? 0 : ((way.ToWorldAngle() - Facing + 540) % 360) - 180;
    }

    private void Turn(float degrees) => Facing = (Facing + degrees + 360) % 360;
}

/// <summary>One step of the pitch: courses yield it wherever time passes.</summary>
public readonly struct Pause;
