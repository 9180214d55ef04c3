using System.Numerics;
using Client.Core.Tools;
using Scene.Animation;
using Scene.Objects;
using Scene.Physics;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Actors.Ball;

/// <summary>
/// The ball after a goal: it goes on into the net, is thrown back from it, falls, bounces and rolls until it rests.
/// </summary>
public sealed class GBBallBounceComponent : Component
{
    // So near the ball has met net or frame. From then on only its core does: the net gives way for the rest.
    private const float NetRadius = 0.3f;
    private const float CoreRadius = 0.03f;

    /// <summary>How many steps ahead the ball looks for what it has met.</summary>
    private const float StepsAhead = 10f;
    private const float SmallestLength = 0.00001f;

    private const float Gravity = 9.8f;
    private const float GroundBounce = 0.7f;
    private const float LowestBounce = 1.5f;

    // Each step, not each second.
    private const float NetDamping = 0.95f;
    private const float GrassDamping = 0.983f;
    private const float RestSpeed = 0.1f;
    private const float RestHeight = 0.1f;

    /// <summary>The net throws it back no faster than this, nor than it came.</summary>
    [ViewSetting] private readonly float _bounceSpeed = 10f;
    [ViewSetting] private readonly string _onNet = string.Empty;
    [ViewSetting] private readonly string _onGround = string.Empty;

    private IMatchActorsModuleInternal _module = null!;
    private bool _isBouncing;
    private Vector3 _velocity;
    private float _speed;
    private float _damping;

    // Higher than the goal nothing bounces in it. In the open there is no limit.
    private float _gateHeight;
    private Collider? _lastWall;

    public bool IsMoving { get; private set; }

    /// <param name="module">Hears where the ball is.</param>
    public void Init(IMatchActorsModuleInternal module) => _module = module;

    /// <summary>Goes on into the net as the ball flew. Without effect while it still moves from the last time.</summary>
    /// <param name="data">The flight that ended in the goal.</param>
    public void StartBounce(BallMovementData data)
    {
        if (IsMoving)
        {
            return;
        }

        Begin(_bounceSpeed, _module.GetGateHeight(), NetDamping);
        var way = Transform.Position - data.StartPosition;
        var whole = Vector3.Distance(data.StartPosition, data.TargetPosition);
        var progress = whole > SmallestLength ? way.Length() / whole : 1f;
        _velocity = data.Speed * data.SpeedCurve.Evaluate(progress) * way.NormalizeOrZero();
    }

    /// <summary>Lets go of a ball that was carried into the goal. Without effect while it still moves from the last time.</summary>
    public void Fall(Vector3 velocity)
    {
        if (!IsMoving)
        {
            Begin(velocity.FlattenY().Length(), gateHeight: float.MaxValue, GrassDamping);
            _isBouncing = true;
            _velocity = velocity;
        }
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

    private void Begin(float speed, float gateHeight, float damping)
    {
        (_speed, _gateHeight, _damping) = (speed, gateHeight, damping);
        _lastWall = null;
        IsMoving = true;
    }

    private void FlyIntoNet()
    {
        var before = Transform.Position;
        Move(float.MaxValue);

        if (World.Space.OverlapSphere(Transform.Position, NetRadius, Layers.GateDeflect).Count == 0)
        {
            return;
        }

        var into = (Transform.Position - before).FlattenY().NormalizeOrZero();
        _speed = Math.Min(_speed, _velocity.Length());
        _velocity = _speed * -into;
        Deflect(before, StepsAhead);

        _velocity.Z *= _module.Chance.Between(1f, 2f);
        _velocity.Y += _module.Chance.Between(2f, 3f);
        _velocity.X *= Math.Max(1f - Math.Abs(Vector3.Dot(into, _velocity.NormalizeOrZero())), 0.1f);
        _speed = _velocity.Length();
        _isBouncing = true;
        Operations.Call(SceneObject, _onNet);
    }

    private void Bounce()
    {
        var height = Transform.Position.Y;
        if (_velocity.Length() <= RestSpeed && height <= PitchLayout.BallRadius + RestHeight)
        {
            Transform.Position = Transform.Position with { Y = PitchLayout.BallRadius };
            StopBounce();
            _module.UpdateBallPosition(Transform.Position);
            return;
        }

        var isGrounded = height <= PitchLayout.BallRadius && _velocity.Y <= 0f && Land();
        var before = Transform.Position;
        Move(_gateHeight);
        Deflect(before, steps: 1f);

        _speed *= _damping;
        _velocity = (_velocity.FlattenY().NormalizeOrZero() * _speed) with { Y = _velocity.Y };
        if (isGrounded)
        {
            Transform.Position = Transform.Position with { Y = PitchLayout.BallRadius };
        }
        else
        {
            _velocity.Y -= Gravity * World.Time.DeltaTime;
        }

        _module.UpdateBallPosition(Transform.Position);
    }

    /// <summary>Touches the ground; true when the ball stays there.</summary>
    private bool Land()
    {
        Transform.Position = Transform.Position with { Y = PitchLayout.BallRadius };
        var up = _velocity.Y > -LowestBounce ? 0f : GroundBounce * -_velocity.Y;
        _velocity.Y = up < LowestBounce ? 0f : up;
        if (_velocity.Y > 0f)
        {
            Operations.Call(SceneObject, _onGround);
        }

        return _velocity.Y == 0f;
    }

    private void Move(float highest)
    {
        var position = Transform.Position + (_velocity * World.Time.DeltaTime);
        Transform.Position = position with { Y = Math.Max(Math.Min(position.Y, highest), PitchLayout.BallRadius) };
    }

    /// <summary>Turns the ball where it meets frame or net.</summary>
    private void Deflect(Vector3 from, float steps)
    {
        var way = Transform.Position - from;
        var direction = way.NormalizeOrZero();
        if (direction == Vector3.Zero
            || World.Space.SphereCast(from, CoreRadius, direction, way.Length() * steps, Layers.GateDeflect) is not { } hit
            || hit.Collider == _lastWall)
        {
            return;
        }

        _lastWall = hit.Collider;
        _velocity = Vector3.Normalize(Vector3.Reflect(direction, hit.Normal)) * _speed;
        Transform.Position = hit.Point;
    }
}
