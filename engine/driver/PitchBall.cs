namespace Engine.Driver;

/// <summary>The ball: at somebody's feet, on its way, or lying.</summary>
public sealed class PitchBall
{
    private float _speed;

    public Vector2 Position { get; set; }

    public Vector2 Start { get; private set; }

    public Vector2 Target { get; private set; }

    public bool IsMoving { get; private set; }

    /// <summary>Counts the flights, so that somebody who waits for one notices that it is over.</summary>
    public int Flight { get; private set; }

    public void Fly(Vector2 target, float speed)
    {
        (Start, Target, _speed, IsMoving) = (Position, target, speed, true);
        Flight++;
    }

    public void Stop() => IsMoving = false;

    /// <summary>Moves the ball on; true when it comes to its target.</summary>
    public bool Step()
    {
        if (!IsMoving)
        {
            return false;
        }

        var way = Target - Position;
        var length = way.Length();
        var step = _speed * HeadlessMatch.StepSeconds;
        if (length > step)
        {
            Position += way * (step / length);
            return false;
        }

        Position = Target;
        IsMoving = false;
        return true;
    }
}
