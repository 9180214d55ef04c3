using System.Numerics;
using Client.Core;
using Client.Core.Animation;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Input;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Input.Controls;

/// <summary>The stick that moves the athlete. It shows and sounds whether it is tapped, held or dragged.</summary>
public sealed class KORVUJoystick : Joystick
{
    [ViewPart] private readonly SceneObject? _outline = null;
    [ViewPart] private readonly SceneObject? _activeHoldObject = null;
    [ViewPart] private readonly SceneObject? _activeDragObject = null;
    [ViewPart] private readonly SceneObject? _directionIndicator = null;

    [ViewSetting] private readonly JoystickType _joystickType = JoystickType.Floating;
    [ViewSetting] private readonly float _minDragMagnitude = 0.25f;
    [ViewSetting] private readonly float _maxClickDurationTime = 0.3f;
    [ViewSetting] private readonly bool _showOutline = true;
    [ViewSetting] private readonly bool _showDirectionIndicator = true;
    [ViewSetting] private readonly string? _clickSound = null;
    [ViewSetting] private readonly string? _holdSound = null;
    [ViewSetting] private readonly string? _fingerDownSound = null;
    [ViewSetting] private readonly string? _fingerUpSound = null;

    private ISoundPlayerModule? _sounds;
    private Vector2 _startingAnchoredPosition;
    private double _timePressed;
    private bool _isBeingClicked;
    private bool _hasStartedDragging;

    private Animator? Animator => SceneObject.GetComponent<Animator>();

    public override void OnPointerDown(PointerEvent touch)
    {
        _hasStartedDragging = false;
        _timePressed = World.Time.UnscaledElapsed;
        _isBeingClicked = true;
        Animator.TrySetBool("IsPressed", value: true);
        if (_joystickType != JoystickType.Fixed)
        {
            Background.AnchoredPosition = ScreenToAnchoredPosition(touch.Position, Background) - PivotOffset();
        }

        base.OnPointerDown(touch);
    }

    public override void OnPointerUp(PointerEvent touch)
    {
        Background.AnchoredPosition = _startingAnchoredPosition;
        base.OnPointerUp(touch);
        Play(_isBeingClicked ? _clickSound : _fingerUpSound);
        Rest();
        Stop(_holdSound);
        Stop(_fingerDownSound);
    }

    protected override void Awake()
    {
        _sounds = BaseClient.Instance?.Modules.Find<ISoundPlayerModule>();
        _startingAnchoredPosition = Background.AnchoredPosition;
        HideFeedback();
    }

    protected override void LetGo()
    {
        base.LetGo();
        Background.AnchoredPosition = _startingAnchoredPosition;
        Rest();
    }

    protected override void Update()
    {
        base.Update();
        if (_hasStartedDragging && Direction != Vector2.Zero && _directionIndicator is not null)
        {
            var degrees = float.RadiansToDegrees(MathF.Atan2(-Direction.X, Direction.Y));
            _directionIndicator.Transform.LocalRotation = Turn.Euler(0f, 0f, degrees);
        }
        else if (_isBeingClicked && World.Time.UnscaledElapsed - _timePressed > _maxClickDurationTime)
        {
            _isBeingClicked = false;
            _activeHoldObject?.SetActive(true);
            Play(_fingerDownSound);
            Play(_holdSound);
        }
    }

    protected override void HandleInput(float magnitude, Vector2 normalised, Vector2 radius, Camera? camera)
    {
        if (_joystickType == JoystickType.Dynamic && magnitude > HandleRange)
        {
            // Its middle stays over the base, whatever corner it hangs by.
            var room = BaseRect.Size / 2f;
            var middle = (BaseRect.Size * (new Vector2(0.5f) - Background.AnchorMin)) - PivotOffset();
            var way = radius * normalised * (magnitude - HandleRange);
            Background.AnchoredPosition = Vector2.Clamp(Background.AnchoredPosition + way, middle - room, middle + room);
        }

        base.HandleInput(magnitude, normalised, radius, camera);
        if (!_hasStartedDragging && magnitude > _minDragMagnitude)
        {
            _isBeingClicked = false;
            _hasStartedDragging = true;
            _directionIndicator?.SetActive(_showDirectionIndicator);
            _outline?.SetActive(_showOutline);
            _activeHoldObject?.SetActive(false);
            _activeDragObject?.SetActive(true);
        }
        else if (_hasStartedDragging && magnitude == 0f)
        {
            // Keys that were let go: no finger is there to be lifted.
            Rest();
        }
    }

    private void Rest()
    {
        _isBeingClicked = _hasStartedDragging = false;
        HideFeedback();
        Animator.TrySetBool("IsPressed", value: false);
    }

    private void HideFeedback()
    {
        if (_showOutline)
        {
            _outline?.SetActive(false);
        }

        _activeHoldObject?.SetActive(false);
        _activeDragObject?.SetActive(false);
        _directionIndicator?.SetActive(false);
    }

    /// <summary>From the place that is set to the middle of the background.</summary>
    private Vector2 PivotOffset() => (new Vector2(0.5f) - Background.Pivot) * Background.Size;

    private void Play(string? clip) => Call(clip, (sounds, design) => sounds.Play(design));

    private void Stop(string? clip) => Call(clip, (sounds, design) => sounds.Stop(design));

    private void Call(string? clip, Action<ISoundPlayerModule, IDesignSound> call)
    {
        if (_sounds is not null && clip is not null)
        {
            call(_sounds, new SimpleEffectDesign { Clip = clip });
        }
    }
}
