using System.Numerics;
using Client.Core.Tools;
using Client.Match.Bridge;

namespace Client.Match.Actors;

/// <summary>Athletes and ball on the pitch, as the rest of the match sees them.</summary>
public interface IMatchActorsModule
{
    /// <summary>Brings the athletes of the board and the ball onto the pitch. They stand still until <see cref="StartActors"/>.</summary>
    Task InitActorsForMatch();

    void StartActors();

    void StopActors();

    /// <summary>Lets all athletes show how they take a goal, until they are put back in their places.</summary>
    void ShowGoal(TeamSide scoringSide);

    /// <summary>Puts all athletes where the board has them.</summary>
    void RepositionActors();

    /// <summary>Takes the place of whatever the athlete was about to do.</summary>
    void StartAction(ActionViewData action);

    /// <summary>Lets the athlete's current state end, if it is one that can be broken off.</summary>
    void ForceExit(string athleteId);

    /// <summary>Lets the athlete take up its next state at once.</summary>
    void ForceUpdate(string athleteId);

    void StartAction(ActionViewData action, Vector3 targetPosition);

    /// <param name="athleteId">Whom the user controls from now on.</param>
    /// <param name="delay">Seconds during which the user controls no athlete.</param>
    void SelectTeammate(string athleteId, float delay);

    /// <summary>Marks the opponent who has the ball.</summary>
    void SelectOpponent(string athleteId);

    /// <summary>Turns the selected athlete's direction marker: x right, y up the pitch.</summary>
    void SetDirectionVector(Vector2 direction);

    void DeselectAll(string? excludedAthleteId = null);

    void DeselectOpponents();

    /// <summary>To whom the ball is on its way.</summary>
    string? GetBallReceiver();

    /// <summary>What the athlete is about to do or is doing.</summary>
    ActionViewData? GetCurrentAction(string athleteId);

    /// <summary>What the athlete is doing, whatever comes next.</summary>
    ActionState GetCurrentState(string athleteId);

    WorldPositionData GetPositionData(string athleteId);

    WorldPositionData GetBodyPartData(string athleteId, BodyPart bodyPart);

    WorldPositionData GetBallPositionData();

    /// <summary>Lets athletes run onto the pitch during a match, from where the camera does not see them.</summary>
    Task IntroduceNewActors(IReadOnlyList<string> athleteIds);

    /// <summary>Where the selected athlete's direction marker points: x right, y up the pitch.</summary>
    Vector2 GetSelectedDMV();

    /// <summary>Lets one athlete after the other show how it takes the result.</summary>
    Task PlayEndMatchAnimations();

    void ShowNextSelectionTarget(string? athleteId);
}
