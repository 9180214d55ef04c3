/*
 * Keeps track of what the camera can look at and turns calls from the match into events for the
 * rig. Targets report themselves through the Subscribe methods as they wake up, athletes only when
 * FindAthletes asks them. The methods that follow, mount or observe take a target from the shared
 * MatchCameraData and broadcast it, so SetupMatchCamera must have created the listening rig before
 * them. OnMatchStateChanged directs the camera at the end of a match and lets go of targets once
 * it is completed.
 */
using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Match.Field;
using Client.Match.Presentation.Cutscenes;
using Client.Ui.Screens.Instantiation;
using Client.Ui.Sound;
using Scene.Objects;

namespace Client.Match.Presentation.Cameras;

/// <summary>Tells the camera rig what to look at. The rig carries out every movement.</summary>
[RegisteredAs<IMatchCameraModule>]
public sealed class MatchCameraModule(BaseClient client)
    : BaseModule<MatchCameraData>(client), IMatchCameraModule, IMatchCameraModuleInternal, IMatchStateController
{
    [Neighbour] private readonly ISeamlessInstantiatorModule _instantiator = null!;
    [Neighbour] private readonly IUICameraModule _cameras = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly ISoundPlayerModule _sounds = null!;

    public async Task SetupMatchCamera(bool isGoingToPerformZoomOut)
    {
        var name = _moduleData.CameraConstructAssetName;
        var construct = await _instantiator.EnqueueSeamlessInstantiation<GBMatchCameraConstruct>(name)
            ?? throw new FileNotFoundException($"There is no camera '{name}'.");
        construct.Initialize(this);
        construct.Set(_cameras.Camera, isGoingToPerformZoomOut);
        construct.SetStartAnchor(_field.GetCameraAnchor(FieldAnchorType.Camera));
        construct.SetCameraLimits(
            _field.GetCameraAnchor(FieldAnchorType.Top),
            _field.GetCameraAnchor(FieldAnchorType.Bottom),
            _field.GetCameraAnchor(FieldAnchorType.Left),
            _field.GetCameraAnchor(FieldAnchorType.Right),
            _field.GetCameraAnchor(FieldAnchorType.Center));
        // Asking more than once does no harm, as TryAdd keeps an athlete that is already known.
        FindAthletes();
    }

    public void FindAthletes() => Broadcaster.Broadcast(new SubscribeAthleteTargetsEvent());

    public void FollowBall() => FollowWithZoom(_moduleData.BallTarget);

    public void FollowAthlete(string athleteId)
    {
        // An unknown id leaves the camera with the target it had.
        if (_moduleData.AthleteTargets.TryGetValue(athleteId, out var target))
        {
            FollowWithZoom(target);
        }
    }

    public void PrepareForMatch()
    {
        Broadcaster.Broadcast(new CameraSetParentEvent(_moduleData.MatchParent));
        // At once, because the ball may be far from where the rig was left.
        Follow(true, _moduleData.BallTarget, isImmediate: true);
    }

    public void PrepareCameraFor(TransitionCutsceneType cutsceneType)
    {
        if (_moduleData.CutsceneTargets.TryGetValue(cutsceneType, out var target))
        {
            // Ends the following before the camera is mounted elsewhere. A cutscene without a
            // target changes nothing at all.
            Follow(false, null, isImmediate: true);
            Broadcaster.Broadcast(new CameraSetParentEvent(target));
        }
    }

    public Task PlayIntroZoom(bool playWhistleSound)
    {
        // Only the rig completes this source, so the rig must be there before anybody awaits the
        // task.
        var source = new TaskCompletionSource();
        Broadcaster.Broadcast(new PlayStartMatchZoomOutEvent(source, playWhistleSound));
        return source.Task;
    }

    public void PlayCameraShake() => Broadcaster.Broadcast(new PlayCameraShakeEvent());

    /// <summary>
    /// Leaves just the default layer, which hides everything on other layers and not the athletes
    /// alone.
    /// </summary>
    public void SetAthletesRenderingEnabled(bool enabled) => _cameras.Camera.ShownLayers = enabled ? null : [Layers.Default];

    public Vector3 GetClosestPositionOutsideOfCamera(Vector3 position, float distanceFromEdge)
    {
        const float Beyond = 0.1f;
        var camera = _cameras.Camera;
        var view = camera.WorldToViewport(position);
        // The picture spans 0 to 1 on both axes; anything beyond is already out of sight.
        if (view.X is < 0f or > 1f || view.Y is < 0f or > 1f)
        {
            return position;
        }

        // Both axes are pushed out while the depth is kept: (0.3, 0.8) becomes (-0.1, 1.1), beyond
        // a corner. The distance is then added in units of the world, along the same way.
        var edge = camera.ViewportToWorld(new Vector3(Outside(view.X), Outside(view.Y), view.Z));
        var way = edge - position;
        return edge + (way.NormalizeOrZero() * distanceFromEdge);

        // Picks the nearer side of one axis. Round takes exactly 0.5 to 0, so the middle goes to
        // the low side.
        static float Outside(float part) => MathF.Round(part) == 0f ? -Beyond : 1f + Beyond;
    }

    public void ObserveArea(string areaId, bool immediate)
    {
        if (_moduleData.StaticTargets.TryGetValue(areaId, out var target))
        {
            // Comes first, because a rig that still follows would overwrite the area's place in
            // its next LateUpdate.
            LetGo(immediate);
            Broadcaster.Broadcast(new CameraObserveAreaEvent(target, immediate));
        }
    }

    public void PlayOutro(float duration)
    {
        // The fly-by moves the camera on its rig, which must stand still meanwhile.
        LetGo();
        Broadcaster.Broadcast(new CameraScriptedMovementEvent(CameraCommand.EndMatchFlyBy, duration));
    }

    public void InterruptScriptedMovement() => Broadcaster.Broadcast(new CameraScriptedMovementEvent(CameraCommand.Interrupt, 0f));

    public void SetEnabled(bool isEnabled) => Broadcaster.Broadcast(new CameraEnableEvent(isEnabled));

    public void Cleanup() => LetGo();

    public Task OnMatchStateChanged(MatchState state)
    {
        switch (state)
        {
            case MatchState.MatchEnd:
                FollowBall();
                // The camera may have been switched off before; this brings its layers back for
                // the end of the match.
                SetEnabled(true);
                break;
            case MatchState.MatchCutscene:
                Cleanup();
                break;
            case MatchState.MatchCompleted:
                _moduleData.BallTarget = null;
                _moduleData.CutsceneTargets.Clear();
                // The rig hands back the main camera while it handles this. Targets that
                // unsubscribe later find their entries gone, which Remove ignores.
                Broadcaster.Broadcast(new ExitingMatchEvent());
                _moduleData.StaticTargets.Clear();
                _moduleData.AthleteTargets.Clear();
                break;
        }

        return Task.CompletedTask;
    }

    public void SubscribeBallTarget(ICameraTarget target) => _moduleData.BallTarget = target;

    public void SubscribeMatchTarget(ICameraTarget target) => _moduleData.MatchParent = target;

    /// <summary>
    /// A second target for the same cutscene is ignored, whereas a second ball replaces the first.
    /// </summary>
    public void SubscribeCutsceneTarget(ICameraTarget target, TransitionCutsceneType cutsceneType) =>
        _moduleData.CutsceneTargets.TryAdd(cutsceneType, target);

    public void SubscribeStaticTarget(string id, ICameraTarget target) => _moduleData.StaticTargets.TryAdd(id, target);

    public void SubscribeAthleteTarget(string athleteId, ICameraTarget target) => _moduleData.AthleteTargets.TryAdd(athleteId, target);

    public void PlayEffectSound(BaseSoundDesign sound) => _sounds.Play(sound);

    public void UnSubscribe(string id)
    {
        // Athletes and parts of the pitch share this call, so an id found in both stores would
        // leave both.
        _moduleData.AthleteTargets.Remove(id);
        _moduleData.StaticTargets.Remove(id);
    }

    public void UnSubscribe(TransitionCutsceneType cutsceneType) => _moduleData.CutsceneTargets.Remove(cutsceneType);

    private void FollowWithZoom(ICameraTarget? target)
    {
        // Needed because LetGo switches the zoom off.
        Broadcaster.Broadcast(new CameraSetDynamicZoomEvent(true));
        Follow(true, target, isImmediate: false);
    }

    private void LetGo(bool isImmediate = false)
    {
        // Without a target the rig has nowhere to jump, so isImmediate moves nothing here; the rig
        // just stops.
        Follow(false, null, isImmediate);
        Broadcaster.Broadcast(new CameraSetDynamicZoomEvent(false));
    }

    private void Follow(bool shouldFollow, ICameraTarget? target, bool isImmediate) =>
        Broadcaster.Broadcast(new CameraFollowEvent(shouldFollow, target, isImmediate));
}
