using System.Numerics;
using Client.Core.Tools;
using Client.Match.Bridge;

namespace Client.Match.Actors;

/// <summary>Athletes and ball on the pitch, as the rest of the match sees them.</summary>
public interface IMatchActorsModule
{
    Task InitActorsForMatch();

    void StartActors();

    void StopActors();

    /// <summary>Puts everybody where the board has them.</summary>
    void RepositionActors();

    /// <summary>Takes the place of whatever the athlete was about to do.</summary>
    void StartAction(ActionViewData action);

    /// <summary>Leaves the athlete's current state at once.</summary>
    void ForceExit(string athleteId);

    /// <summary>Lets the athlete take up its next state at once.</summary>
    void ForceUpdate(string athleteId);

    void StartAction(ActionViewData action, Vector3 targetPosition);

    /// <param name="athleteId">Whom the user controls from now on.</param>
    /// <param name="delay">Seconds during which nobody is controlled.</param>
    void SelectTeammate(string athleteId, float delay);

    void SelectOpponent(string athleteId);

    /// <summary>Turns the selected athlete's direction marker: x right, y up the pitch.</summary>
    void SetDirectionVector(Vector2 direction);

    void DeselectAll(string? excludedAthleteId = null);

    void DeselectOpponents();

    /// <summary>Who is about to receive a pass.</summary>
    string? GetBallReceiver();

    ActionViewData? GetCurrentAction(string athleteId);

    WorldPositionData GetPositionData(string athleteId);

    WorldPositionData GetBallPositionData();

    /// <summary>Where the selected athlete's direction marker points: x right, y up the pitch.</summary>
    Vector2 GetSelectedDMV();

    void ShowNextSelectionTarget(string? athleteId);
}
