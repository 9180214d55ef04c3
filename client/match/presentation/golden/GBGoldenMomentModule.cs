using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Presentation.Golden;

/// <summary>The camera of a golden moment: it swoops down to the ball and swings towards the goal.</summary>
public sealed class GBGoldenMomentModule : BaseSceneBehaviour<IGoldenMomentModuleInternal>
{
    // As the match camera sees it, in degrees.
    private const float RestFieldOfView = 20f;

    // In seconds.
    private const float LongestWaitForScorer = 0.3f;

    [ViewPart] private readonly Camera _camera = null!;

    /// <summary>How high the camera is at the end of its swoop.</summary>
    [ViewSetting] private readonly float _goldenYPosition;

    /// <summary>How far down it looks while it swings towards the goal, in degrees.</summary>
    [ViewSetting] private readonly float _xRotation;

    /// <summary>How many degrees the camera stops short of the goal.</summary>
    [ViewSetting] private readonly float _yRotationOffsetAngle;

    /// <summary>The field of view after the swoop.</summary>
    [ViewSetting] private readonly float _zoomInValue;
    [ViewSetting] private readonly float _zoomInDuration;
    [ViewSetting] private readonly float _sideMoveDistance;
    [ViewSetting] private readonly float _sideMoveDuration;
    [ViewSetting] private readonly string _sound = string.Empty;
    [ViewSetting] private readonly float _soundDelay;

    private TweenSequence? _currentMove;

    /// <summary>It waits where the match camera stands.</summary>
    public void Set(Vector3 position, Quaternion rotation)
    {
        (_camera.Transform.Position, _camera.Transform.Rotation) = (position, rotation);
        SetCameraEnabled(false);
    }

    public void SetCameraEnabled(bool isEnabled) => _camera.SceneObject.SetActive(isEnabled);

    protected override void ManagedAwake()
    {
        SubscribeToEvent<GoldenMovementEvent>(Move);
        SubscribeToEvent<DestroyGoldenEvent>(_ =>
        {
            _currentMove?.Kill();
            SceneObject.Destroy();
        });
    }

    private void Move(GoldenMovementEvent e)
    {
        if (e.Mode == GoldenMovementMode.Break)
        {
            // Until then it swings on: a picture that stands still would look like a fault.
            StartRoutine(GiveWay(e.Delay));
            return;
        }

        _currentMove?.Kill();
        _currentMove = e.Mode == GoldenMovementMode.Intro ? Intro(e) : Outro(e.PositionData, e.Delay);
    }

    /// <summary>The scorer is due then, but not to the step: the pitch from above would flash up before him.</summary>
    private IEnumerator<Wait> GiveWay(float delay)
    {
        var place = _module.MatchCameraPlace;
        yield return Wait.RealSeconds(delay);
        var latest = World.Time.UnscaledElapsed + LongestWaitForScorer;
        yield return Wait.Until(() => _module.MatchCameraPlace != place || World.Time.UnscaledElapsed >= latest);
        SetCameraEnabled(false);
    }

    private TweenSequence Intro(GoldenMovementEvent e)
    {
        var camera = _camera.Transform;
        (camera.Position, camera.Rotation) = (e.PositionData.Position, e.PositionData.Rotation);
        _camera.FieldOfView = RestFieldOfView;
        SetCameraEnabled(true);

        var way = e.Side == TeamSide.Home ? 1f : -1f;
        var side = e.PositionData.Position.X + (way * _sideMoveDistance);
        return World.Tweens.Sequence()
            .Insert(0f, World.Tweens.Value(
                () => camera.Position.Y, _goldenYPosition, _zoomInDuration, y => camera.Position = camera.Position with { Y = y }))
            .Insert(0f, World.Tweens.Rotate(_camera.SceneObject, Turn.Euler(_xRotation, e.StartYRotation, 0f), _zoomInDuration))
            .Insert(0f, Zoom(_zoomInValue, _zoomInDuration))
            .CallAt(_soundDelay, () => _module.PlayEffectSound(new SimpleEffectDesign { Clip = _sound }))
            .Insert(e.Delay, World.Tweens.Value(
                () => camera.Position.X, side, _sideMoveDuration, x => camera.Position = camera.Position with { X = x }))
            .Insert(e.Delay, World.Tweens.Rotate(
                _camera.SceneObject, Turn.Euler(_xRotation, e.EndYRotation - (way * _yRotationOffsetAngle), 0f), _sideMoveDuration));
    }

    private TweenSequence Outro(WorldPositionData matchCamera, float seconds) => World.Tweens.Sequence()
        .Insert(0f, World.Tweens.Move(_camera.SceneObject, matchCamera.Position, seconds))
        .Insert(0f, World.Tweens.Rotate(_camera.SceneObject, matchCamera.Rotation, seconds))
        .Insert(0f, Zoom(RestFieldOfView, seconds))
        .CallAt(seconds, () => SetCameraEnabled(false));

    private Tween Zoom(float fieldOfView, float seconds) =>
        World.Tweens.Value(() => _camera.FieldOfView, fieldOfView, seconds, value => _camera.FieldOfView = value);
}
