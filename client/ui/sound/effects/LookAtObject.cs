/*
 * Turns its object step by step towards the first active object that has the configured name.
 * OnEnable starts the Follow routine and OnDisable stops it. Follow searches the scene while it
 * has no living target, and otherwise lets TurnTowards rotate once a step. A target once found is
 * kept while it lives, even if this component is disabled in between.
 */
using System.Numerics;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Sound.Effects;

/// <summary>Keeps turning towards another object of the scene, which it knows by name and waits for.</summary>
public sealed class LookAtObject : Component
{
    private const float ScanInterval = 0.1f;

    [ViewSetting("target")] private readonly string _objectToLookAtKey = string.Empty;
    [ViewSetting] private readonly float _chaseSpeed = 1f;

    /// <summary>Never looks up or down.</summary>
    [ViewSetting] private readonly bool _freezeX;

    /// <summary>Never looks aside.</summary>
    [ViewSetting] private readonly bool _freezeY;

    /// <summary>In degrees, on top of the direction.</summary>
    [ViewSetting] private readonly Vector3 _rotationOffset;

    private SceneObject? _objectToLookAt;

    protected override void OnEnable() => StartRoutine(Follow());

    protected override void OnDisable() => StopAllRoutines();

    private IEnumerator<Wait> Follow()
    {
        while (true)
        {
            while (!_objectToLookAt.IsAlive())
            {
                yield return Wait.Seconds(ScanInterval);
                _objectToLookAt = World.Roots
                    .SelectMany(root => root.Descend(includeInactive: false))
                    .FirstOrDefault(candidate => candidate.Name == _objectToLookAtKey);
            }

            TurnTowards(_objectToLookAt.Transform.Position);
            yield return Wait.EndOfStep;
            yield return Wait.NextStep;
        }
    }

    private void TurnTowards(Vector3 place)
    {
        var straight = Turn.Towards(place - Transform.Position);
        // The offset is added after the freezing, so a frozen axis still takes its part of it.
        var angles = new Vector3(_freezeX ? 0f : straight.PitchAngle(), _freezeY ? 0f : Turn.Heading(straight), 0f);
        // A share of the turn that is left: speed 1 and a step of 0.02 seconds give 2 percent. The
        // clamp keeps a long step from turning too far.
        var share = Math.Clamp(_chaseSpeed * World.Time.DeltaTime, 0f, 1f);
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, Turn.Euler(angles + _rotationOffset), share);
    }
}
