/*
 * Carries the orders of MatchCameraModule to the camera rig, which subscribes to them as it wakes
 * up.
 */
namespace Client.Match.Presentation.Cameras;

public enum CameraCommand
{
    Undefined = 0,
    EndMatchFlyBy = 1,
    Interrupt = 2,
}

/// <summary>
/// Without RepositionImmediate the rig glides to the target over many steps; with it, the rig jumps
/// there.
/// </summary>
public sealed record CameraFollowEvent(bool ShouldFollow, ICameraTarget? Target, bool RepositionImmediate);

public sealed record CameraSetDynamicZoomEvent(bool Enabled);

public sealed record CameraSetParentEvent(ICameraTarget? Target);

public sealed record CameraObserveAreaEvent(ICameraTarget Target, bool IsImmediate);

public sealed record CameraScriptedMovementEvent(CameraCommand Command, float Duration);

public sealed record CameraEnableEvent(bool Enabled);

public sealed record PlayCameraShakeEvent;

/// <summary>
/// The rig completes the source after the zoom and the wait for the whistle, with or without the
/// sound.
/// </summary>
public sealed record PlayStartMatchZoomOutEvent(TaskCompletionSource CompletionSource, bool PlaySound);

/// <summary>Every athlete tells the camera of itself.</summary>
public sealed record SubscribeAthleteTargetsEvent;
