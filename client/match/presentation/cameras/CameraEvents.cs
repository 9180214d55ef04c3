using System.Numerics;
using Client.Match.Presentation.Cameras.Views;

namespace Client.Match.Presentation.Cameras;

public enum CameraCommand
{
    Undefined = 0,
    EndMatchFlyBy = 1,
    Interrupt = 2,
}

public sealed record CameraFollowEvent(bool ShouldFollow, ICameraTarget? Target, bool RepositionImmediate);

public sealed record CameraSetDynamicZoomEvent(bool Enabled);

public sealed record CameraSetParentEvent(ICameraTarget? Target);

public sealed record CameraObserveAreaEvent(ICameraTarget Target, bool IsImmediate);

public sealed record CameraScriptedMovementEvent(CameraCommand Command, float Duration);

public sealed record CameraEnableEvent(bool Enabled);

/// <param name="View">None ends the current one.</param>
/// <param name="End">Where the action leads.</param>
public sealed record CameraActionViewEvent(ActionViewData? View, Vector3 End);

public sealed record PlayCameraShakeEvent;

public sealed record PlayStartMatchZoomOutEvent(TaskCompletionSource CompletionSource, bool PlaySound);

/// <summary>Every athlete tells the camera of itself.</summary>
public sealed record SubscribeAthleteTargetsEvent;
