using System.Numerics;
using Client.Core.Tools;

namespace Client.Match.Bridge;

/// <summary>The only way to the match engine while a match is played.</summary>
public interface IMatchModule
{
    string MatchId { get; }

    /// <summary>-1 when there is no board.</summary>
    int MatchesPlayedIncludingActive { get; }

    int HomeScore { get; }

    int AwayScore { get; }

    string? FieldName { get; }

    Task InitMatch();

    List<AthleteModel> GetAthletesData();

    AthleteModel? GetAthleteData(string id);

    AthleteModel? LastBallOwner { get; }

    /// <summary>
    /// The last of this side who had the ball, also when the others have had it since. As long as none of them has had it, a striker.
    /// </summary>
    AthleteModel FindLastBallOwner(TeamSide side);

    void UpdateAthletePosition(string id, Vector2Int tile, int rotation);

    void UpdateBallPosition(Vector2Int tile);

    void SetGoalieSave(TeamSide side);

    /// <summary>The ball has come to rest, perhaps outside the lines.</summary>
    void TryAnnounceLooseBall();

    ActionViewData GetStealAction(string id, Vector2 target);

    /// <summary>Lets the engine decide for an athlete that the user does not control.</summary>
    ActionViewData DecideAction(string id);

    ActionViewData? CreateActionDataForMovement(MovePayload payload);

    /// <summary>The beginning of an action, before foot and ball meet.</summary>
    ExecuteActionResult ExecuteIntent(ActionViewData action);

    /// <summary>The moment of contact.</summary>
    ExecuteActionResult ExecuteAction(ActionViewData action);

    BallModel GetBallData();

    bool IsKickOffState { get; }

    bool IsFreePlay { get; }

    bool IsBallLoose { get; }

    bool IsOut { get; }

    ActionViewData? DecideActionForButtonPress(string id, UserInputAction action, float pressSeconds, Vector2? joystick = null);

    ActionViewData? DecideActionForButtonPress(string id, string skillId, Vector2? joystick = null);

    ActionRangeData GetActionRangeRadius(string actionId, int level, int angle);

    void ReportGoal(TeamSide side);

    /// <summary>Ends when everything that is to be reported has been sent.</summary>
    Task ReportFinishedMatch();

    void SwitchPlayers(string id);

    bool IsBallInTransition { get; }

    /// <summary>Brings the engine's board and the client's copy in line.</summary>
    void RefreshBoard();

    string? GetSkinFromTemplateID(string templateId);

    Vector2 BoardSize { get; }

    MatchResult MatchResult { get; }

    float GetStamina(string id, AthleteStaminaType type);

    /// <summary>Seconds that the skill needs after each use.</summary>
    float GetCooldown(string skillId, int level);

    /// <summary>How much of that is still to wait for this athlete, from 1 to 0.</summary>
    float GetCooldownLeft(string id, string skillId);
}

/// <summary>The module's scene objects only listen.</summary>
public interface IMatchModuleInternal;
