/*
 * Moves the main camera through a match, in answer to the events that MatchCameraModule
 * broadcasts. Set must run before SetCameraLimits, which hands the camera on, and both before the
 * first order to follow. Follow stores the target and may jump to it; LateUpdate then closes a
 * part of the remaining gap in position, pitch and zoom at each step. The shake, the opening zoom
 * and the fly-by at the end are tweens on the effects object or on the camera itself. Leave gives
 * the camera back before the rig is destroyed.
 */
using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Match.Field;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Presentation.Cameras;

/// <summary>The rig that carries the main camera through a match. Every step it moves after its target, within the pitch.</summary>
public sealed class GBMatchCameraConstruct : BaseSceneBehaviour<IMatchCameraModuleInternal>
{
    /// <summary>
    /// Zooming moves this rail back along its local Z and leaves the camera's angle of view alone.
    /// </summary>
    [ViewPart] private readonly SceneObject _cameraZoomRail = null!;
    [ViewPart] private readonly SceneObject _cameraEffects = null!;
    [ViewPart] private readonly CameraZoomOut _startMatchZoomOut = null!;

    /// <summary>From the target to the rig, up the pitch: at its far side and at its near one.</summary>
    [ViewSetting] private readonly Vector2 _offsetZ = new(-23.8f);

    // Speeds are shares of what is missing, a second.
    [ViewSetting] private readonly float _cameraFollowSpeed = 1.5f;
    [ViewSetting] private readonly Vector2 _zoomMinMax = new(0f, 10f);
    [ViewSetting] private readonly Curve _centerDistanceToZoomCurve = Curve.Linear(0f, 1f);
    [ViewSetting] private readonly float _cameraZoomSpeed = 1.5f;
    /// <summary>
    /// Degrees added to the pitch of the start anchor: a share of 0.75 gives -10 + 20 * 0.75 = 5.
    /// </summary>
    [ViewSetting] private readonly Vector2 _rotationMinMax = new(-10f, 10f);
    [ViewSetting] private readonly Curve _distanceToRotationCurve = Curve.Linear(0f, 1f);
    [ViewSetting] private readonly float _cameraRotationSpeed = 1.5f;
    [ViewSetting] private readonly Curve _shakeCurveX = Curve.Constant(0f);
    [ViewSetting] private readonly Curve _shakeCurveY = Curve.Constant(0f);

    /// <summary>In half turns.</summary>
    [ViewSetting] private readonly Curve _shakeRotation = Curve.Constant(0f);
    [ViewSetting] private readonly float _shakeMagnitude = 1f;

    /// <summary>How long it shakes, in seconds.</summary>
    [ViewSetting] private readonly float _shakeSpeed = 1f;
    [ViewSetting] private readonly float _moveToAnchorDuration = 1f;
    [ViewSetting] private readonly Curve _moveToAnchorCurve = Curve.Linear(0f, 1f);

    /// <summary>Begins the match, and ends it.</summary>
    [ViewSetting] private readonly string _whistleSound = "whistle-long";
    [ViewSetting] private readonly float _delayForWhistle = 0.5f;
    [ViewSetting] private readonly float _endMatchFlyOverDuration;

    private Camera _camera = null!;
    private SceneObject? _cameraHome;
    /// <summary>
    /// The layers that the camera showed when Set ran. CameraEnableEvent brings back these,
    /// whatever has been shown since.
    /// </summary>
    private HashSet<string>? _cullingMask;
    private PitchLimits _limits = null!;
    private ICameraTarget? _targetToFollow;
    private TweenSequence? _scriptedMovement;
    private bool _shouldFollow;
    /// <summary>
    /// Makes the next step that follows a target cover the whole gap and not just a part of it.
    /// </summary>
    private bool _isCatchingUp;
    private bool _dynamicZoomEnabled = true;
    private float _desiredHeight;
    private float _baseCameraRotation;
    private float _currentOffsetZ;

    public void Set(Camera camera, bool isGoingToPerformZoomOut)
    {
        _camera = camera;
        _cameraHome = camera.SceneObject.Parent;
        _cullingMask = camera.ShownLayers;
        camera.SceneObject.PlaceAt(_cameraEffects);
        // Starting at the offset keeps the place for play out of the picture until the zoom
        // begins.
        camera.Transform.LocalPosition = isGoingToPerformZoomOut ? _startMatchZoomOut.LocalOffset : Vector3.Zero;
    }

    public void SetStartAnchor(WorldPositionData anchor)
    {
        (Transform.Position, Transform.Rotation) = (anchor.Position, anchor.Rotation);
        _desiredHeight = anchor.Position.Y;
        // Read after the rotation has been set, because LateUpdate adds its tilt to this pitch in
        // local space.
        _baseCameraRotation = Transform.LocalRotation.PitchAngle();
    }

    public void SetCameraLimits(
        WorldPositionData top,
        WorldPositionData bottom,
        WorldPositionData left,
        WorldPositionData right,
        WorldPositionData center) =>
        _limits = new PitchLimits(_camera, top, bottom, left, right, center);

    /// <summary>At once, as near to the target as the pitch allows.</summary>
    public void SetCameraPosition(float targetX, float targetZ) =>
        Transform.Position = new Vector3(ClampCameraLeftRight(targetX), Transform.Position.Y, ClampCameraUpDown(_currentOffsetZ + targetZ));

    public float ClampCameraLeftRight(float x) => _limits.ClampCameraLeftRight(x);

    /// <summary>
    /// The result depends on the current offset, so a step that changes the offset must do so
    /// before it clamps.
    /// </summary>
    public float ClampCameraUpDown(float z) => _limits.ClampCameraUpDown(z, _currentOffsetZ);

    protected override void ManagedAwake()
    {
        // An order to follow at once can come before LateUpdate has worked out an offset.
        _currentOffsetZ = _offsetZ.X;
        SubscribeToEvent<CameraFollowEvent>(Follow);
        SubscribeToEvent<ExitingMatchEvent>(_ => Leave());
        SubscribeToEvent<CameraSetParentEvent>(e => _camera.SceneObject.PlaceAt((e.Target as Component)?.SceneObject));
        SubscribeToEvent<PlayCameraShakeEvent>(_ => Shake());
        SubscribeToEvent<PlayStartMatchZoomOutEvent>(ZoomOut);
        SubscribeToEvent<CameraSetDynamicZoomEvent>(e => _dynamicZoomEnabled = e.Enabled);
        SubscribeToEvent<CameraObserveAreaEvent>(e => Observe(e.Target as StaticCameraTarget, e.IsImmediate));
        SubscribeToEvent<CameraScriptedMovementEvent>(MoveByScript);
        // While nothing is drawn the rig still follows its target; only the zoom stops.
        SubscribeToEvent<CameraEnableEvent>(e => (_camera.ShownLayers, _dynamicZoomEnabled) = (e.Enabled ? _cullingMask : [], e.Enabled));
    }

    // After everything else has moved, or the picture would lag a step behind.
    protected override void LateUpdate()
    {
        if (!_shouldFollow || _targetToFollow is not { } target || !IsThere(target))
        {
            return;
        }

        // After a goal the ball goes from the net to the centre in the step in which the camera comes back to it.
        var seconds = _isCatchingUp ? float.PositiveInfinity : World.Time.DeltaTime;
        // Cleared only past the check above, so a jump ordered without a living target is kept for
        // the next one.
        _isCatchingUp = false;
        var position = Transform.Position;
        var focus = target.Position;
        // One share drives both the tilt and the offset, so the two change together as the target
        // moves up or down the pitch.
        var share = Part(_distanceToRotationCurve.Evaluate(_limits.Depth(focus.Z)));
        var goal = Turn.Euler(_baseCameraRotation + Between(_rotationMinMax, share), 0f, 0f);
        Transform.LocalRotation = Quaternion.Lerp(Transform.LocalRotation, goal, Part(_cameraRotationSpeed * seconds));
        // Must come before the new Z and its clamp, which both use it. While both ends of the
        // range are -23.8, the offset stays the same for every share.
        _currentOffsetZ = Between(_offsetZ, share);

        // At speed 1.5, a step of 0.02 seconds closes 0.03 of the gap. Infinite time is clamped to
        // a share of 1, which closes it at once.
        var step = Part(_cameraFollowSpeed * seconds);
        var x = position.X + ((focus.X - position.X) * step);
        if (_dynamicZoomEnabled)
        {
            // Judged by the new X before it is clamped. With a range of 0 to 10, a share of 0.5
            // sends the rail to -5.
            var zoom = Between(_zoomMinMax, Part(_centerDistanceToZoomCurve.Evaluate(_limits.Away(x))));
            var rail = _cameraZoomRail.Transform;
            rail.LocalPosition = Vector3.Lerp(rail.LocalPosition, new Vector3(0f, 0f, -zoom), Part(_cameraZoomSpeed * seconds));
        }

        // Brings the rig back to the anchor's height after an observed area has taken it
        // elsewhere.
        var y = position.Y + ((_desiredHeight - position.Y) * step);
        var z = position.Z + ((focus.Z + _currentOffsetZ - position.Z) * step);
        Transform.Position = new Vector3(ClampCameraLeftRight(x), y, ClampCameraUpDown(z));
    }

    /// <summary>
    /// A reference to a target can outlive its destroyed object, so a check for null alone would
    /// not do. A target that is no Component counts as gone.
    /// </summary>
    private static bool IsThere(ICameraTarget? target) => target is Component component && component.IsAlive();

    /// <summary>
    /// Does not clamp: its callers pass shares that have been through Part.
    /// </summary>
    private static float Between(Vector2 range, float share) => range.X + ((range.Y - range.X) * share);

    private static float Part(float value) => Math.Clamp(value, 0f, 1f);

    private void Follow(CameraFollowEvent e)
    {
        _shouldFollow = e.ShouldFollow;
        _targetToFollow = IsThere(e.Target) ? e.Target : null;
        // The old value is kept so that a gentle order in the same step does not cancel a jump
        // that is still due. An order to stop does cancel it.
        _isCatchingUp = e.ShouldFollow && (_isCatchingUp || e.RepositionImmediate);
        if (e.RepositionImmediate && _targetToFollow is { } target)
        {
            // Sets X and Z now, for whatever reads them before LateUpdate; pitch, zoom and height
            // catch up there.
            SetCameraPosition(target.Position.X, target.Position.Z);
        }
    }

    private void Leave()
    {
        _shouldFollow = false;
        // The main camera serves every screen and has to outlive the match. Left under the rig, it
        // would be destroyed with it.
        _camera.SceneObject.SetParent(_cameraHome);
        SceneObject.Destroy();
    }

    private void Shake()
    {
        // Shakes the effects object and not the rig, whose position LateUpdate writes at each step
        // while it follows.
        var place = _cameraEffects.Transform;
        (place.LocalPosition, place.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        World.Tweens.Value(0f, 1f, _shakeSpeed, time =>
        {
            place.LocalPosition = new Vector3(_shakeCurveX.Evaluate(time), _shakeCurveY.Evaluate(time), 0f) * _shakeMagnitude;
            // At magnitude 1, a curve value of 0.01 rolls the picture by 1.8 degrees.
            place.LocalRotation = Turn.Euler(0f, 0f, _shakeRotation.Evaluate(time) * 180f * _shakeMagnitude);
        }).For(this).Then(() => (place.LocalPosition, place.LocalRotation) = (Vector3.Zero, Quaternion.Identity));
    }

    private void ZoomOut(PlayStartMatchZoomOutEvent e)
    {
        var way = _startMatchZoomOut;
        // Needed here too, because Set puts the camera at zero when no zoom has been announced.
        _camera.Transform.LocalPosition = way.LocalOffset;
        World.Tweens.Sequence()
            .Append(World.Tweens.Move(_camera.SceneObject, Vector3.Zero, way.TweenDuration).With(way.Ease))
            .Wait(_delayForWhistle)
            .Call(() =>
            {
                if (e.PlaySound)
                {
                    Whistle();
                }

                // Reached without the sound as well, since the caller of PlayIntroZoom waits for
                // it. Unlike SetResult, TrySetResult does not throw if the task has already ended.
                e.CompletionSource.TrySetResult();
            });
    }

    private void Whistle() => _module.PlayEffectSound(new SimpleEffectDesign { Clip = _whistleSound });

    private void MoveByScript(CameraScriptedMovementEvent e)
    {
        if (e.Command == CameraCommand.Interrupt)
        {
            // There is nothing to stop before the first fly-by.
            _scriptedMovement?.Kill();
        }
        else if (e.Command == CameraCommand.EndMatchFlyBy)
        {
            Whistle();
            // The duration of the event covers only the way to the right limit; the way from there
            // to the left one takes the rig's own setting.
            _scriptedMovement = World.Tweens.Sequence()
                .Append(FlyTo(_limits.RightLimit, e.Duration))
                .Append(FlyTo(_limits.LeftLimit, _endMatchFlyOverDuration));
        }
    }

    private Tween FlyTo(float x, float seconds)
    {
        // Moves the camera itself, so the rig stays where it is. The start is given as a function
        // because both flights are built before the first has run, and the second begins where
        // that one ends.
        var camera = _camera.Transform;
        return World.Tweens
            .Value(() => camera.Position.X, x, seconds, value => camera.Position = camera.Position with { X = value })
            .For(this);
    }

    private void Observe(StaticCameraTarget? area, bool isImmediate)
    {
        // The cast in ManagedAwake gives null for every other kind of target.
        if (area is null)
        {
            return;
        }

        var rail = _cameraZoomRail.Transform;
        var place = rail.LocalPosition with { Z = area.ZoomOut };
        var rotation = Turn.Euler(area.Rotation, 0f, 0f);
        if (isImmediate)
        {
            (Transform.Position, Transform.Rotation, rail.LocalPosition) = (area.Position, rotation, place);
            return;
        }

        // All three share one duration and curve, so place, zoom and pitch arrive together.
        // Following must have ended before, or LateUpdate would pull the rig back to its target.
        World.Tweens.Move(SceneObject, area.Position, _moveToAnchorDuration).With(_moveToAnchorCurve);
        World.Tweens.Move(_cameraZoomRail, place, _moveToAnchorDuration).With(_moveToAnchorCurve);
        World.Tweens.Rotate(SceneObject, rotation, _moveToAnchorDuration).With(_moveToAnchorCurve);
    }
}
