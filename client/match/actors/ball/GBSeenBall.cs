using System.Numerics;
using Client.Core.Tools;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Actors.Ball;

/// <summary>
/// What is seen of the ball. For the rules a ball is at the foot that takes it at once; here it rolls there, and turns as far as it rolls.
/// </summary>
public sealed class GBSeenBall : Component
{
    /// <summary>How quickly it comes to where the ball is: after a tenth of a second nothing is left of the way.</summary>
    private const float CatchUpSpeed = 30f;

    /// <summary>Farther in one step is no roll: it was put there.</summary>
    private const float Jump = 2f;

    [ViewPart] private readonly SceneObject _rotateRoot = null!;

    /// <summary>The radius with which it rolls.</summary>
    [ViewSetting] private readonly float _rotationSpeedMultiplier = 0.5f;

    private Quaternion _turn = Quaternion.Identity;
    private Vector3 _place;
    private Vector3 _way;
    private Vector3? _lead;

    /// <summary>The ball has gone over to somebody: from where it is seen, it rolls there.</summary>
    public void RollFromHere() => (_way, _lead) = (_place - BallPlace, null);

    /// <summary>The ball was put somewhere else.</summary>
    public void Settle() => _way = Vector3.Zero;

    /// <summary>For this step, it is seen so far beside the ball.</summary>
    public void Lead(Vector3 way) => _lead = way;

    protected override void Awake() => _place = Transform.Position;

    protected override void LateUpdate()
    {
        _way = _lead ?? _way * MathF.Exp(-CatchUpSpeed * World.Time.DeltaTime);
        _lead = null;
        Transform.Position = BallPlace + _way;
        Roll(Transform.Position - _place);
        _place = Transform.Position;
    }

    private Vector3 BallPlace => SceneObject.Parent!.Transform.Position;

    private void Roll(Vector3 way)
    {
        var axis = Vector3.Cross(Vector3.UnitY, way).NormalizeOrZero();
        if (axis != Vector3.Zero && way.Length() < Jump)
        {
            _turn = Quaternion.Normalize(Quaternion.CreateFromAxisAngle(axis, way.Length() / _rotationSpeedMultiplier) * _turn);
        }

        _rotateRoot.Transform.Rotation = _turn;
    }
}
