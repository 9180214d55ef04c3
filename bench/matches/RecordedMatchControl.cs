using System.Numerics;
using Bench.Rules;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Events;
using Engine.Bots;
using Engine.Driver;

namespace Bench.Matches;

/// <summary>Counts what the pitch has the engine carry out.</summary>
public sealed class RecordedMatchControl(IMatchControl control) : MatchControlRelay(control)
{
    public MatchFigures Figures { get; } = new(control.Board.Time.SecondsLeft);

    /// <summary>A line for everything that happened to the ball, for whoever looks for the cause of something.</summary>
    public List<string> Story { get; } = [];

    private float SecondsLeft => Board.Time.SecondsLeft;

    public override GPEResult<AthleteAction> PickActionBehavior(
        string athleteId, BoardTimeViewData timeViewData, PickActionPayload? payload)
    {
        var decision = base.PickActionBehavior(athleteId, timeViewData, payload);

        // Buttons may ask for what is not possible; bots always have something to do.
        if (payload is null)
        {
            Figures.Decision(decision, Board.Athletes[athleteId]);
        }

        return decision;
    }

    public override GPEResult<List<BoardEvent>> ExecuteAction(AthleteAction action, BoardTimeViewData timeViewData)
    {
        var isHolder = Board.Ball.HolderId == action.AthleteId;
        var result = Report(base.ExecuteAction(action, timeViewData));
        var own = result.Ok ? result.Value.OfType<AthleteActionEvent>().FirstOrDefault(e => e.AthleteId == action.AthleteId) : null;
        switch (own)
        {
            case IntentChallengeInvokeEvent { ActionType: AthleteActionType.PassGroundedIntent or AthleteActionType.PassLoftedIntent }:
                Figures.Pass(SecondsLeft);
                break;
            case IntentChallengeInvokeEvent { ActionType: AthleteActionType.ShotGroundedIntent or AthleteActionType.ShotLoftedIntent } shot:
                Figures.Shot(Vector2.Distance(Board.Athletes[action.AthleteId].Cords, shot.ActionTo), SecondsLeft);
                break;
            case IntentChallengeAttemptEvent attempt:
                Figures.Challenge(attempt);
                break;
            case not null when isHolder:
                Figures.Dribble(action.AthleteId, SecondsLeft);
                break;
        }

        return result;
    }

    public override GPEResult<List<BoardEvent>> ExecuteCollisionEvent(IntentChallengeEvent intentEvent, BoardTimeViewData timeViewData)
    {
        var result = Report(base.ExecuteCollisionEvent(intentEvent, timeViewData));
        if (result.Ok)
        {
            Count(intentEvent);
        }

        return result;
    }

    public override GPEResult<List<BoardEvent>> ExecuteCollisionAction(
        AthleteActionType collision, string athleteId, BoardTimeViewData timeViewData)
    {
        var result = Report(base.ExecuteCollisionAction(collision, athleteId, timeViewData));
        if (!result.Ok)
        {
            return result;
        }

        if (result.Value.OfType<IntentChallengeAttemptEvent>().FirstOrDefault(e => e.AthleteId == athleteId) is { } attempt)
        {
            Figures.Challenge(attempt);
        }
        else if (collision == AthleteActionType.PickupBall)
        {
            Figures.PickedUp(Board.Athletes[athleteId].Side);
        }

        return result;
    }

    public override GPEResult<List<BoardEvent>> Goal(AthleteTeamSide side)
    {
        Figures.Goal(side);
        return Report(base.Goal(side));
    }

    private void Count(IntentChallengeEvent intent)
    {
        switch (intent)
        {
            case IntentChallengeResolveEvent:
                Figures.Received();
                break;
            case { ActionType: AthleteActionType.GoalieInterceptShotIntent }:
                Figures.Save();
                break;
            case { ActionType: AthleteActionType.InterceptPassIntent or AthleteActionType.GoalieInterceptPassIntent }:
                Figures.Intercepted();
                break;
        }
    }

    private GPEResult<List<BoardEvent>> Report(GPEResult<List<BoardEvent>> result)
    {
        if (!result.Ok)
        {
            Figures.Failure(result.Error);
            Story.Add($"{SecondsLeft:0.0} refused: {result.Error.Message}");
            return result;
        }

        Story.AddRange(result.Value.Select(boardEvent => $"{SecondsLeft:0.0} {boardEvent}"));
        if (Board.Ball.HolderId is { } holder)
        {
            Figures.Holder(Board.Athletes[holder].Side);
        }

        return result;
    }
}
