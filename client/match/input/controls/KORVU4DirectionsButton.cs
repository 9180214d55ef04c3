using System.Numerics;
using Client.Core.Animation;
using Client.Ui.Toolkit;
using Scene.Animation;
using Scene.Input;
using Scene.Objects;

namespace Client.Match.Input.Controls;

public enum Direction
{
    Center = 0,
    Up = 1,
    Right = 2,
    Down = 3,
    Left = 4,
}

/// <summary>
/// A button that can be tapped or swiped. What it is for happens when its animation of letting go has ended; if it was hidden and shown
/// again in between, the press has lost its meaning and nothing happens.
/// </summary>
public sealed class KORVU4DirectionsButton : KORVUButton, IDragTarget, IInputVisibilityHandler
{
    private const string ReleaseName = "Release";

    // In pixels of the screen.
    private const float SlideThreshold = 50f;

    private Action<Direction>? _action;
    private Action<Direction>? _pointerUp;
    private Action<Direction>? _directionChanged;
    private Vector2 _startPosition;
    private bool _isSliding;
    private bool _releaseIsValid;

    // Apart from "interactable", which would let the button look dead for a moment after every press.
    private bool _canBePressed = true;

    public Direction SlideDirection { get; private set; }

    public bool HasDragThreshold => false;

    private Animator? Animator => SceneObject.GetComponent<Animator>();

    public void SetInteractable(bool isInteractable) => _canBePressed = isInteractable;

    public void SubscribeToAction(Action<Direction> listener) => _action += listener;

    public void SubscribeToPointerUp(Action<Direction> listener) => _pointerUp += listener;

    public void SubscribeToDirectionChange(Action<Direction> listener) => _directionChanged += listener;

    public override void OnPointerDown(PointerEvent touch)
    {
        if (!_canBePressed)
        {
            return;
        }

        StopAllRoutines();

        // A button that comes in this very step still has to go to its rest, and would do so out of the press.
        Animator?.ResetAllTriggers();
        Animator.TrySetBool(ReleaseName, value: false);
        Animator.TrySetTrigger("Press");
        _startPosition = touch.Position;
        _isSliding = true;
        SlideDirection = Direction.Center;
        _releaseIsValid = true;
        base.OnPointerDown(touch);
    }

    public void OnBeginDrag(PointerEvent touch)
    {
    }

    public void OnDrag(PointerEvent touch)
    {
        if (!_isSliding)
        {
            return;
        }

        var direction = Read(touch);
        if (direction != SlideDirection)
        {
            Animator.TrySetTrigger(direction == Direction.Up ? "Up" : "Center");
            _directionChanged?.Invoke(direction);
        }

        SlideDirection = direction;
    }

    public void OnEndDrag(PointerEvent touch)
    {
    }

    public override void OnPointerUp(PointerEvent touch)
    {
        base.OnPointerUp(touch);
        if (!_canBePressed || !_releaseIsValid)
        {
            return;
        }

        if (touch.IsLost)
        {
            Forget();
            return;
        }

        SlideDirection = Read(touch);
        _pointerUp?.Invoke(SlideDirection);
        StartRoutine(Release());
    }

    public void DisplayImmediate(bool isVisible)
    {
        SceneObject.SetActive(isVisible);
        if (isVisible)
        {
            Forget();
        }
    }

    public IEnumerator<Wait> Show()
    {
        SceneObject.SetActive(true);
        Forget();
        Animator.TrySetTrigger("Show");
        yield return Wait.For(Animator.WaitForAnimationEnd("Show"));
    }

    public IEnumerator<Wait> HideButton()
    {
        Animator.TrySetTrigger("Hide");
        yield return Wait.For(Animator.WaitForAnimationEnd("Hide"));
        SceneObject.SetActive(false);
    }

    protected override void OnEnable()
    {
        Forget();
        base.OnEnable();
    }

    private Direction Read(PointerEvent touch)
    {
        var way = touch.Position - _startPosition;
        return way switch
        {
            _ when way.Length() < SlideThreshold => Direction.Center,
            _ when MathF.Abs(way.X) > MathF.Abs(way.Y) => way.X > 0f ? Direction.Right : Direction.Left,
            _ => way.Y > 0f ? Direction.Up : Direction.Down,
        };
    }

    private IEnumerator<Wait> Release()
    {
        SetInteractable(false);
        Animator.TrySetBool(ReleaseName, value: true);
        yield return Wait.For(Animator.WaitForAnimationEnd(ReleaseName));
        SetInteractable(true);
        _action?.Invoke(SlideDirection);
        _isSliding = false;
        SlideDirection = Direction.Center;
    }

    /// <summary>A press from before means nothing any more.</summary>
    private void Forget()
    {
        StopAllRoutines();
        _releaseIsValid = _isSliding = false;
        SlideDirection = Direction.Center;
        SetInteractable(true);
        Animator.TrySetTrigger("ToIdle");
    }
}
