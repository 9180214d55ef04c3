using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Ui.Sound;

namespace Client.Match.Actors;

/// <summary>What athletes, their states and the ball ask and tell.</summary>
public interface IMatchActorsModuleInternal
{
    float AverageDeltaTime { get; }

    /// <summary>
    /// Where a ball bounces and when an athlete looks around is the pitch's own chance: it takes no draws from the engine, and the same
    /// match has the same again.
    /// </summary>
    Random Chance { get; }

    bool IsKickOffState { get; }

    bool IsFreePlay { get; }

    bool IsBallLoose { get; }

    bool IsBallInTransition { get; }

    /// <summary>Whether the user's skill that keeps an athlete moving is on.</summary>
    bool IsMoveSkillActive { get; }

    /// <summary>The beginning of an action, before foot and ball meet. Athletes who are drawn into it answer at once.</summary>
    /// <param name="action">As the athlete received it: the engine knows it by its identity.</param>
    /// <param name="state">Stands in for the action's own state when it has none.</param>
    ExecuteActionOutcome ExecuteIntent(ActionViewData action, ActionState state);

    /// <summary>The moment of contact.</summary>
    ExecuteActionOutcome ExecuteAction(ActionViewData action, ActionState state);

    /// <summary>The athlete's pending action as one of its states sees it.</summary>
    StateActionData? GetActionStateData(string athleteId, ActionState state);

    /// <summary>How the athlete's pending action looks; none when it is of another kind.</summary>
    T? GetStateParams<T>(string athleteId)
        where T : class;

    void StartAction(ActionViewData action);

    /// <summary>The athlete has finished. One that the user does not control gets its next action at once.</summary>
    /// <param name="athleteId">Who has finished.</param>
    /// <param name="actionId">What it has done; another action that waits by now stays.</param>
    void CompleteAction(string athleteId, string? actionId);

    /// <summary>The athlete gave the action up.</summary>
    void RemoveAction(string athleteId, string? actionId);

    void ClearAction(string athleteId);

    /// <summary>Once a step: makes sure that all athletes have something to do, and that the ball does not lie unnoticed.</summary>
    void WatchPlay(GBMatchBallActor ball);

    void UpdateAthleteWorldPosition(string athleteId, WorldPositionData place);

    void UpdateBallPosition(Vector3 position);

    /// <summary>The ball is in a goal.</summary>
    Task ReportGoal();

    /// <summary>The ball has come to rest without a holder.</summary>
    void ReportBallLoose();

    void ReportShot(TeamSide kickerSide);

    void SetGoalieSave(TeamSide side);

    void OnInterceptSuccess();

    void OnBallAttachedTo(string athleteId);

    void OnMathEndPlayed(string athleteId);

    /// <param name="distance">The shot's length, in units of the world.</param>
    /// <param name="side">Who shoots.</param>
    /// <param name="kickDelay">Seconds until the foot meets the ball.</param>
    void CheckForGoldenMoment(float distance, TeamSide side, float kickDelay);

    void CameraFollowBall();

    void PlayCameraShake();

    void PlaySound(BaseSoundDesign sound);

    /// <summary>Whether the user may steer. Without effect while play rests.</summary>
    void AllowPlayerMove(bool isAllowed);

    /// <summary>Whether a lesson allows athletes to do that.</summary>
    bool CanStart(ActionState state);

    string? GetAthleteWithBall();

    /// <summary>To whom the ball is on its way.</summary>
    string? GetBallReceiver();

    string? GetSelectedAthlete();

    AthleteModel? GetAthleteData(string athleteId);

    ActionState GetCurrentState(string athleteId);

    /// <summary>All athletes who are doing that now, in the order in which they came onto the pitch.</summary>
    List<string> GetAthletesWithState(params ReadOnlySpan<ActionState> states);

    WorldPositionData GetPositionData(string athleteId);

    /// <summary>In seconds.</summary>
    float GetAthleteSkillDuration(string athleteId);

    ActionViewData GetStealAction(string athleteId, Vector2 target);

    /// <summary>A goalkeeper never scores with the ball in his hands.</summary>
    bool IsGoalAllowed(string athleteId);

    /// <summary>Where an athlete best meets the ball.</summary>
    BallInterception GetInterceptionPointAndTime(Vector3 ballPosition, Vector3 interceptorPosition, BallMovementData ballMovement);

    Vector2Int GetClosestTileTo(Vector3 position);

    Vector3 GetTilePosition(Vector2Int tile);

    float GetDistanceBetweenTiles();

    float GetGateHeight();

    bool IsGateTile(Vector2Int tile);

    WorldPositionData GetFieldAnchor(FieldAnchorType type);

    /// <inheritdoc cref="GetFieldAnchor"/>
    WorldPositionData GetAnchorWorldData(FieldAnchorType type);

    WorldPositionData GetGoalTarget(Vector2Int tile, ShotLayer layer, TeamSide gateOwner);

    WorldPositionData GetCrossbarTarget(Vector2Int tile, TeamSide gateOwner, ShotLayer layer);

    void UpdatePointer(string athleteId, TeamSide side);

    void HidePointer(TeamSide side);

    void CheckStaminaView();

    /// <summary>The name of a clip, or none when the athlete has nothing to show.</summary>
    string? GetIdleBreakClip(string athleteId, bool hasBall);
}
