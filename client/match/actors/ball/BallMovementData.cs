using System.Numerics;
using Client.Core.Tools;
using Newtonsoft.Json;
using Scene.Animation;

namespace Client.Match.Actors.Ball;

/// <summary>One flight of the ball.</summary>
public sealed class BallMovementData
{
    [JsonConstructor]
    public BallMovementData()
    {
    }

    /// <summary>The same flight once more, to be aimed elsewhere.</summary>
    public BallMovementData(BallMovementData other)
    {
        Speed = other.Speed;
        HeightCurve = other.HeightCurve;
        SpeedCurve = other.SpeedCurve;
        TargetPosition = other.TargetPosition;
        StartPosition = other.StartPosition;
        TrailsVFX = other.TrailsVFX;
        VFXOnStop = other.VFXOnStop;
        BallTintData = other.BallTintData;
    }

    /// <summary>Units a second.</summary>
    public float Speed { get; init; } = 20f;

    /// <summary>The height over the share of the way that lies behind the ball.</summary>
    public Curve HeightCurve { get; set; } = Curve.Linear(0f, 1f);

    /// <summary>Factors of <see cref="Speed"/>, over the share of the way.</summary>
    public Curve SpeedCurve { get; init; } = Curve.Constant(1f);

    /// <summary>The names of effects that the ball draws behind it.</summary>
    public IReadOnlyList<string> TrailsVFX { get; init; } = [];

    /// <summary>The names of effects that play where the flight ends.</summary>
    public IReadOnlyList<string> VFXOnStop { get; init; } = [];

    public TintColorFlashData? BallTintData { get; init; }

    [JsonIgnore]
    public Vector3 TargetPosition { get; private set; }

    [JsonIgnore]
    public Vector3 StartPosition { get; private set; }

    /// <summary>Along the ground; zero for a flight that goes straight up.</summary>
    [JsonIgnore]
    public Vector3 Forward => (TargetPosition - StartPosition).FlattenY().NormalizeOrZero();

    public void SetTargetPosition(Vector3 position) => TargetPosition = position;

    public void SetStartPosition(Vector3 position) => StartPosition = position;
}

/// <summary>Where an athlete best meets a flying ball.</summary>
/// <param name="Point">The place.</param>
/// <param name="Time">Seconds from the kick until the ball is there; <see cref="float.MinValue"/> when they do not meet.</param>
/// <param name="Direction">In which the ball flies there.</param>
public readonly record struct BallInterception(Vector3 Point, float Time, Vector3 Direction)
{
    public static readonly BallInterception None = new(Vector3.Zero, float.MinValue, Vector3.Zero);

    public bool IsFound => Time != float.MinValue;
}
