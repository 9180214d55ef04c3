using System.Numerics;
using Client.Core;
using Client.Match.Actors;
using Client.Match.Presentation.Cutscenes;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Cameras;

/// <summary>Tells the match camera of its object as soon as it wakes up.</summary>
public abstract class CameraTarget : BaseSelfInjectedSceneBehaviour<IMatchCameraModuleInternal, IMatchCameraModule>, ICameraTarget
{
    public Vector3 Position => Transform.Position;
}

/// <summary>Stands on the ball.</summary>
public sealed class CameraBallTarget : CameraTarget
{
    protected override void ManagedAwake() => _module.SubscribeBallTarget(this);
}

/// <summary>Where the camera sits during play.</summary>
public sealed class CameraMatchConstructTarget : CameraTarget
{
    protected override void ManagedAwake() => _module.SubscribeMatchTarget(this);
}

/// <summary>Where the camera sits during a cutscene.</summary>
public sealed class CameraMatchCutsceneTarget : CameraTarget
{
    [ViewSetting] private readonly TransitionCutsceneType _cutsceneType;

    protected override void ManagedAwake() => _module.SubscribeCutsceneTarget(this, _cutsceneType);

    protected override void ManagedCleanup() => _module.UnSubscribe(_cutsceneType);
}

/// <summary>A part of the pitch that lessons point at.</summary>
public sealed class StaticCameraTarget : CameraTarget
{
    [ViewSetting] private readonly string _id = string.Empty;

    public float ZoomOut { get; init; }

    /// <summary>The pitch of the view, in degrees.</summary>
    public float Rotation => Transform.Rotation.PitchAngle();

    protected override void ManagedAwake() => _module.SubscribeStaticTarget(_id, this);
}

/// <summary>Stands on an athlete. It waits to be asked: the camera is set up after the athletes.</summary>
public sealed class AthleteCameraTarget : CameraTarget
{
    [ViewPart] private readonly GBMatchAthleteActor _actor = null!;

    protected override void ManagedAwake() =>
        SubscribeToEvent<SubscribeAthleteTargetsEvent>(_ => _module.SubscribeAthleteTarget(_actor.ID, this));

    // Otherwise the camera would stand still when the athlete that it follows has gone.
    protected override void ManagedCleanup() => _module.UnSubscribe(_actor.ID);
}
