using System.Numerics;
using System.Diagnostics;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Board.Geometry;
using Engine.Bots;

namespace Bench.Matches;

/// <summary>Stands before the engine and counts what goes through its door, whoever plays: the driver or the real client.</summary>
public sealed class MatchObserver(IMatchControl control) : IMatchControl
{
    private const float LongPass = 10.6f;

    private readonly Dictionary<string, (Vector2 Tile, float Since)> _places = [];
    private readonly HashSet<string> _dribblers = [];

    public MatchFigures Figures { get; } = new(control.Board.Time.SecondsLeft);

    /// <summary>What was decided, reported and refused, in order, for whoever looks for the cause of something.</summary>
    public List<MatchMoment> Story { get; } = [];

    public BoardData Board => control.Board;

    private float SecondsLeft => Board.Time.SecondsLeft;

    public GPEResult<AthleteAction> PickActionBehavior(string athleteId, BoardTimeViewData timeViewData, PickActionPayload? payload)
    {
        var isHolder = Board.Ball.HolderId == athleteId;
        if (_dribblers.Remove(athleteId) && isHolder)
        {
            Figures.Dribble(athleteId, SecondsLeft);
        }

        var start = Stopwatch.GetTimestamp();
        var decision = control.PickActionBehavior(athleteId, timeViewData, payload);
        var time = Stopwatch.GetElapsedTime(start);
        Figures.EngineTime += time;
        var athlete = Board.Athletes[athleteId];
        Story.Add(new MatchMoment(SecondsLeft, new AthleteDecision(athlete, athlete.Cords, payload?.ActionId, decision)));
        if (payload is null)
        {
            Figures.Decision(decision, athlete, time.TotalMilliseconds);
            Watch(timeViewData.Time);
            if (isHolder)
            {
                Figures.Offers(Enumerable.Range(0, 8).Count(direction => OffersPass(athlete, direction * 45)));
            }
        }

        return decision;
    }

    public GPEResult<List<BoardEvent>> ExecuteAction(AthleteAction action, BoardTimeViewData timeViewData)
    {
        var isHolder = Board.Ball.HolderId == action.AthleteId;
        var from = Board.Athletes[action.AthleteId].Cords;
        var result = Read(() => control.ExecuteAction(action, timeViewData));
        if (!result.Ok)
        {
            return result;
        }

        var side = Board.Athletes[action.AthleteId].Side;
        var length = Vector2.Distance(from, action.To);
        switch (action.Type)
        {
            case AthleteActionType.PassGroundedIntent or AthleteActionType.PassLoftedIntent:
                Figures.Pass(new PlayedPass(side, action.Type == AthleteActionType.PassLoftedIntent || length > LongPass), SecondsLeft);
                break;
            case AthleteActionType.ShotGroundedIntent or AthleteActionType.ShotLoftedIntent:
                var fromMiddle = MathF.Abs(from.Y - (Board.Size.Height / 2));
                Figures.Shot(new PlayedShot(side, action.Id, Ahead(side, from), fromMiddle, length), SecondsLeft);
                break;
            case AthleteActionType.Walk or AthleteActionType.Run or AthleteActionType.Sprint or AthleteActionType.Nitro when isHolder:
                _dribblers.Add(action.AthleteId);
                break;
        }

        return result;
    }

    public AthleteAction GetAthleteAction(AthleteActionType type, string athleteId, Vector2 target) =>
        control.GetAthleteAction(type, athleteId, target);

    public GPEResult<List<BoardEvent>> ExecuteCollisionEvent(IntentChallengeEvent intentEvent, BoardTimeViewData timeViewData)
    {
        var result = Read(() => control.ExecuteCollisionEvent(intentEvent, timeViewData));
        if (!result.Ok || intentEvent.State != ChallengedEventState.Won)
        {
            return result;
        }

        switch (intentEvent.ActionType)
        {
            case AthleteActionType.ReceivePassIntent:
                Figures.PassEnds(PassResult.Received);
                break;
            case AthleteActionType.GoalieInterceptShotIntent:
                Figures.ShotEnds(intentEvent.OutcomeType == BoardActionOutcomeType.Crossbar ? ShotResult.Frame : ShotResult.Saved);
                break;
            case AthleteActionType.InterceptShotIntent:
                Figures.ShotEnds(ShotResult.Blocked);
                break;
            case AthleteActionType.InterceptPassIntent or AthleteActionType.GoalieInterceptPassIntent:
                Figures.PassEnds(PassResult.Intercepted);
                break;
        }

        return result;
    }

    public GPEResult<List<BoardEvent>> ExecuteCollisionAction(
        AthleteActionType collision, string athleteId, BoardTimeViewData timeViewData)
    {
        var result = Read(() => control.ExecuteCollisionAction(collision, athleteId, timeViewData));
        if (result.Ok && collision == AthleteActionType.PickupBall)
        {
            Figures.PickedUp(Board.Athletes[athleteId].Side);
        }

        return result;
    }

    public ActionAngleRangeData GetActionRangeRadius(ActionRangeType actionRangeType, int angle) =>
        control.GetActionRangeRadius(actionRangeType, angle);

    public GPEResult<List<BoardEvent>> SetLooseBall(BoardTimeViewData timeViewData) => Read(() => control.SetLooseBall(timeViewData));

    public GPEResult<List<BoardEvent>> SetGoalieSave(AthleteTeamSide side) => Read(() => control.SetGoalieSave(side));

    public GPEResult<List<BoardEvent>> Goal(AthleteTeamSide side)
    {
        Figures.Goal(side, SecondsLeft);
        return Read(() => control.Goal(side));
    }

    public AthleteBuffState? AthleteBuffStateComplete(string athleteId) => control.AthleteBuffStateComplete(athleteId);

    public float GetActionCooldown(string athleteId, string actionId) => control.GetActionCooldown(athleteId, actionId);

    public bool IsMatchComplete() => control.IsMatchComplete();

    public List<IReadOnlyDictionary<string, string>> GetAnalyticsData() => control.GetAnalyticsData();

    private GPEResult<List<BoardEvent>> Read(Func<GPEResult<List<BoardEvent>>> call)
    {
        var start = Stopwatch.GetTimestamp();
        var result = call();
        Figures.EngineTime += Stopwatch.GetElapsedTime(start);
        if (!result.Ok)
        {
            Figures.Failure(result.Error);
            Story.Add(new MatchMoment(SecondsLeft, result.Error));
            return result;
        }

        Story.AddRange(result.Value.Select(boardEvent => new MatchMoment(SecondsLeft, boardEvent)));
        foreach (var attempt in result.Value.OfType<IntentChallengeAttemptEvent>().Where(a => MatchFigures.Tackles.Contains(a.ActionType)))
        {
            Figures.Challenge(attempt);
        }

        if (Board.Ball.HolderId is { } holder)
        {
            Figures.Holder(Board.Athletes[holder].Side);
        }

        return result;
    }

    /// <summary>Tiles to the goal line that the side attacks.</summary>
    private float Ahead(AthleteTeamSide side, Vector2 from) => side == AthleteTeamSide.Home ? Board.Size.Width - 1 - from.X : from.X;

    /// <summary>Whether a pass in this direction finds a teammate close to where it is aimed.</summary>
    private bool OffersPass(AthleteData holder, int worldAngle)
    {
        var aim = Vector2Extensions.LookAtWorldAngle(worldAngle);
        return Board.Athletes.Values.Any(mate =>
        {
            var way = mate.Cords - holder.Cords;
            var length = way.Length();
            return mate != holder && mate.Side == holder.Side && length is > 2 and < 16
                && Vector2.Dot(way / length, aim) > FieldOfView.Cos[ActionFieldOfViewType.Normal];
        });
    }

    /// <summary>Counts how long players have stood on one tile while others played.</summary>
    private void Watch(float time)
    {
        const float Patience = 1.5f;

        foreach (var athlete in Board.Athletes.Values)
        {
            var (tile, since) = _places.GetValueOrDefault(athlete.Id, (athlete.Cords, time));
            if (tile != athlete.Cords || athlete.IsGoalie || Board.State != MatchState.GameOn || Board.Ball.HolderId == athlete.Id)
            {
                Figures.Watch(MathF.Max(0, time - since - Patience));
                (tile, since) = (athlete.Cords, time);
            }

            _places[athlete.Id] = (tile, since);
        }
    }
}
