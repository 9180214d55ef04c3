using System.Numerics;
using Client.Core.Tools;
using Scene.Objects;
using Scene.Physics;

namespace Client.Match.Actors.Ball;

/// <summary>The ball after a goal: on into the net, thrown back from it, and down to the ground until it rests.</summary>
public sealed class GBBallBounceComponent : Component
{
    private const float NetProbeRadius = 0.3f;
    private const float DeflectionRadius = 0.03f;
    private const float SmallestLength = 0.00001f;
    private const float Gravity = 9.8f;
    private const float GroundBounce = 0.7f;
    private const float LowestBounce = 1.5f;
    private const float Damping = 0.95f;
    private const float RestSpeed = 0.1f;
    private const float RestHeight = 0.1f;

    private IMatchActorsModuleInternal _module = null!;
    private Action _simulateRolling = null!;
    private bool _isBouncing;
    private Vector3 _velocity;
    private float _speed;
    private float _gateHeight;
    private Collider? _lastWall;

    public string NetSound { get; set; } = "net";

    public string GroundSound { get; set; } = "bounce";

    /// <summary>The speed with which the net throws it back.</summary>
    public float BounceSpeed { get; set; } = 10f;

    public float BallHeight { get; set; } = 0.18f;

    public bool IsMoving { get; private set; }

    /// <summary>Goes on as the ball flew. Without effect while it still moves from the last time.</summary>
    /// <param name="startPosition">Where the flight began.</param>
    /// <param name="data">The flight that ended in the goal.</param>
    /// <param name="module">Hears where the ball is.</param>
    /// <param name="simulateRolling">Turns the ball after each of its moves.</param>
    public void StartBounce(Vector3 startPosition, BallMovementData data, IMatchActorsModuleInternal module, Action simulateRolling)
    {
        if (IsMoving)
        {
            return;
        }

        _module = module;
        _simulateRolling = simulateRolling;
        _gateHeight = module.GetGateHeight();
        _lastWall = null;
        _speed = BounceSpeed;
        IsMoving = true;
        var way = Transform.Position - startPosition;
        var whole = Vector3.Distance(startPosition, data.TargetPosition);
        var progress = whole > SmallestLength ? way.Length() / whole : 1f;
        _velocity = data.Speed * data.SpeedCurve.Evaluate(progress) * Direction(way);
    }

    public void StopBounce()
    {
        IsMoving = false;
        _isBouncing = false;
    }

    protected override void Update()
    {
        if (_isBouncing)
        {
            Bounce();
        }
        else if (IsMoving)
        {
            FlyIntoNet();
        }
    }

    private static Vector3 Direction(Vector3 way) => way.Length() > SmallestLength ? Vector3.Normalize(way) : Vector3.Zero;

    private void FlyIntoNet()
    {
        var before = Transform.Position;
        Move(float.MaxValue);
        _simulateRolling();
        if (World.Space.OverlapSphere(Transform.Position, NetProbeRadius, Layers.GateDeflect).Count == 0)
        {
            return;
        }

        var into = Direction((Transform.Position - before).FlattenY());
        _velocity = _speed * -into;
        Deflect(before, reach: 10f);
        _velocity.Z *= Between(1f, 2f);
        _velocity.Y += Between(2f, 3f);
        _velocity.X *= Math.Max(1f - Math.Abs(Vector3.Dot(into, Direction(_velocity))), 0.1f);
        _speed = _velocity.Length();
        _isBouncing = true;
        _module.PlaySound(NetSound);
    }

    private void Bounce()
    {
        var height = Transform.Position.Y;
        if (_velocity.Length() <= RestSpeed && height <= BallHeight + RestHeight)
        {
            Transform.Position = Transform.Position with { Y = BallHeight };
            StopBounce();
            _module.UpdateBallPosition(Transform.Position);
            return;
        }

        var isGrounded = height <= BallHeight && _velocity.Y <= 0f && Land();
        var before = Transform.Position;
        Move(_gateHeight);
        Deflect(before, reach: 1f);

        // Each step, not each second: the net slows the ball, not the air.
        _speed *= Damping;
        _velocity = (Direction(_velocity.FlattenY()) * _speed) with { Y = _velocity.Y };
        if (isGrounded)
        {
            Transform.Position = Transform.Position with { Y = BallHeight };
        }
        else
        {
            _velocity.Y -= Gravity * World.Time.DeltaTime;
        }

        _module.UpdateBallPosition(Transform.Position);
        _simulateRolling();
    }

    /// <summary>Touches the ground; true when the ball stays there.</summary>
    private bool Land()
    {
        Transform.Position = Transform.Position with { Y = BallHeight };
        var up = _velocity.Y > -LowestBounce ? 0f : GroundBounce * -_velocity.Y;
        _velocity.Y = up < LowestBounce ? 0f : up;
        if (_velocity.Y > 0f)
        {
            _module.PlaySound(GroundSound);
        }

        return _velocity.Y == 0f;
    }

    private void Move(float highest)
    {
        var position = Transform.Position + (_velocity * World.Time.DeltaTime);
        Transform.Position = position with { Y = Math.Max(Math.Min(position.Y, highest), BallHeight) };
    }

    private void Deflect(Vector3 from, float reach)
    {
        var way = Transform.Position - from;
        var direction = Direction(way);
        if (direction == Vector3.Zero
            || World.Space.SphereCast(from, DeflectionRadius, direction, way.Length() * reach, Layers.GateDeflect) is not { } hit
            || hit.Collider == _lastWall)
        {
            return;
        }

        _lastWall = hit.Collider;
        _velocity = Vector3.Normalize(Vector3.Reflect(direction, hit.Normal)) * _speed;
        Transform.Position = hit.Point;
    }

    private float Between(float from, float to) => float.Lerp(from, to, _module.Chance.NextSingle());
}
