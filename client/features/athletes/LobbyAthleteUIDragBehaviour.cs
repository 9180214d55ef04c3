using Scene.Input;
using Scene.Layout;
using Scene.Objects;

namespace Client.Features.Athletes;

/// <summary>
/// Lets the player turn the athlete in the frame around it, and tap it. It lies on the element that catches the touches there:
/// <c>&lt;figure …&gt;&lt;touch&gt;&lt;LobbyAthleteUIDragBehaviour/&gt;&lt;/touch&gt;&lt;/figure&gt;</c>.
/// </summary>
public sealed class LobbyAthleteUIDragBehaviour : Component, IPointerTarget, IDragTarget
{
    private double _nextClick;

    /// <summary>Degrees a second for each unit that the pointer moves in a step: all around in one wide sweep.</summary>
    public float RotationSpeed { get; set; } = 54f;

    /// <summary>Seconds that a turn goes on when it is let go.</summary>
    public float StopTime { get; set; } = 1f;

    /// <summary>Seconds that the athlete stays turned away.</summary>
    public float PauseBeforeReset { get; set; }

    /// <summary>Seconds that it takes to turn back.</summary>
    public float ResetTime { get; set; } = 0.8f;

    /// <summary>Seconds until the next tap counts.</summary>
    public float MaxClickTime { get; set; } = 0.5f;

    public bool HasDragThreshold => true;

    /// <summary>None as long as the frame has no athlete.</summary>
    private GBAthleteUIRendererView? AthleteUIRendererView => SceneObject.GetComponentInParent<GBAthleteUIRendererView>();

    public void OnBeginDrag(PointerEvent touch) => AthleteUIRendererView?.BeginRotation();

    public void OnDrag(PointerEvent touch) =>
        AthleteUIRendererView?.RotateAthlete(touch.Delta.X / PowerfulCanvasScaler.Fit(World.Screen.Size), RotationSpeed);

    public void OnEndDrag(PointerEvent touch) => AthleteUIRendererView?.EndRotation(StopTime, PauseBeforeReset, ResetTime);

    public void OnPointerClick(PointerEvent touch)
    {
        if (!touch.IsDragging && World.Time.UnscaledElapsed >= _nextClick)
        {
            _nextClick = World.Time.UnscaledElapsed + MaxClickTime;
            AthleteUIRendererView?.PlayRandomQuickTapAnimation();
        }
    }
}
