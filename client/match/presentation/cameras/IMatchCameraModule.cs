using System.Numerics;
using Client.Match.Presentation.Cutscenes;
using Client.Ui.Sound;

namespace Client.Match.Presentation.Cameras;

/// <summary>Directs the camera during a match.</summary>
public interface IMatchCameraModule
{
    /// <param name="isGoingToPerformZoomOut">Whether the match opens with the camera drawing back.</param>
    Task SetupMatchCamera(bool isGoingToPerformZoomOut);

    /// <summary>From then on it can follow everybody who is on the pitch: for those who have joined the match later.</summary>
    void FindAthletes();

    void FollowBall();

    /// <summary>Stays with somebody who has the ball.</summary>
    void FollowAthlete(string athleteId);

    /// <summary>Back to the place for play, with the ball in the picture at once.</summary>
    void PrepareForMatch();

    void PrepareCameraFor(TransitionCutsceneType cutsceneType);

    /// <summary>Ends when the camera has drawn back and the whistle is due.</summary>
    Task PlayIntroZoom(bool playWhistleSound);

    void PlayCameraShake();

    void SetAthletesRenderingEnabled(bool enabled);

    /// <summary>The nearest place beyond the edge of the picture; a place that is not in the picture stays as it is.</summary>
    Vector3 GetClosestPositionOutsideOfCamera(Vector3 position, float distanceFromEdge);

    void ObserveArea(string areaId, bool immediate);

    /// <summary>Flies along the pitch at the end of a match.</summary>
    void PlayOutro(float duration);

    void InterruptScriptedMovement();

    void SetEnabled(bool isEnabled);

    void Cleanup();
}

/// <summary>What the rig and everything that can be looked at tell the module.</summary>
public interface IMatchCameraModuleInternal
{
    void SubscribeBallTarget(ICameraTarget target);

    void SubscribeMatchTarget(ICameraTarget target);

    void SubscribeCutsceneTarget(ICameraTarget target, TransitionCutsceneType cutsceneType);

    void SubscribeStaticTarget(string id, ICameraTarget target);

    void SubscribeAthleteTarget(string athleteId, ICameraTarget target);

    void PlayEffectSound(BaseSoundDesign sound);

    /// <param name="id">Of an athlete or of a part of the pitch.</param>
    void UnSubscribe(string id);

    void UnSubscribe(TransitionCutsceneType cutsceneType);
}
