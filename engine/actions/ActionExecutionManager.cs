/*
 * Runs one athlete action from start to end and returns the events it produced, or the first
 * failure. ExecuteAthleteAction maps the action to an intent, points it at the holder where
 * needed, picks a handler in GetExecute, and passes each state event of the result to
 * ExecuteStateEvent. SetLooseBall enters that second stage directly when a flight ends without an
 * athlete. Handlers receive this manager, and come back to it for ranges, blackboards and scores.
 * The TossContext given at construction is shared with them, so challenge state outlives a single
 * action.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Engine.Actions.Execute;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions;

/// <summary>Finds the handler of an action, runs it, and then whatever stop of play it has caused.</summary>
public sealed class ActionExecutionManager(ConfigSuite config, TossContext context)
{
    /// <summary>
    /// Used twice in CalcScore, first to fill the factors of the payload and then to evaluate the
    /// formula built from them.
    /// </summary>
    private readonly ScoreEvaluator _scoreEvaluator = new(config);

    public TossContext Context { get; } = context;

    public ActionsCatalogConfig ActionsCatalog => config.Actions;

    public ActionsRangeCatalogConfig ActionsRangeCatalog => config.ActionsRange;

    /// <summary>
    /// Needs a successful result, because Value is read without a check. The out list is filled
    /// even when the answer is false; it is then empty, not null.
    /// </summary>
    public static bool HasStateEvents(GPEResult<List<BoardEvent>> execute, out List<BoardStateEvent> stateEvents)
    {
        // Copies the matches into a list of their own, so the caller can append to Value while it
        // walks through them.
        stateEvents = [.. execute.Value!.OfType<BoardStateEvent>()];

        return stateEvents.Count > 0;
    }

    /// <summary>The user's buttons start the same intents as the bots do.</summary>
    public static AthleteActionType OverrideExecuteTypes(AthleteAction action) => action.Type switch
    {
        AthleteActionType.TapPassGrounded => AthleteActionType.PassGroundedIntent,
        AthleteActionType.TapPassLofted => AthleteActionType.PassLoftedIntent,
        AthleteActionType.TapShot => AthleteActionType.ShotGroundedIntent,
        AthleteActionType.TapTackle => AthleteActionType.TackleIntent,
        AthleteActionType.TapSlideTackle => AthleteActionType.SlideTackleIntent,
        _ => action.Type,
    };

    /// <summary>What happens when the ball meets the athlete who intended this.</summary>
    public static AthleteActionType? GetCollisionActionType(AthleteActionType type) => type switch
    {
        AthleteActionType.PassGroundedIntent or AthleteActionType.TapPassGrounded => AthleteActionType.PassGrounded,
        AthleteActionType.PassLoftedIntent or AthleteActionType.TapPassLofted => AthleteActionType.PassLofted,
        AthleteActionType.InterceptPassIntent => AthleteActionType.InterceptPass,
        AthleteActionType.InterceptShotIntent => AthleteActionType.InterceptShot,
        AthleteActionType.ReceivePassIntent => AthleteActionType.ReceivePass,
        AthleteActionType.GoalieInterceptPassIntent => AthleteActionType.GoalieInterceptPass,
        AthleteActionType.GoalieInterceptShotIntent => AthleteActionType.GoalieInterceptShot,
        AthleteActionType.ShotGroundedIntent or AthleteActionType.TapShot => AthleteActionType.ShotGrounded,
        AthleteActionType.ShotLoftedIntent => AthleteActionType.ShotLofted,
        AthleteActionType.TackleIntent => AthleteActionType.Tackle,
        AthleteActionType.SlideTackleIntent => AthleteActionType.SlideTackle,
        AthleteActionType.DefendBallIntent => AthleteActionType.DefendBall,
        AthleteActionType.PressIntent => AthleteActionType.Press,
        _ => null,
    };

    /// <summary>The stop of play when the given side has put the ball out.</summary>
    public static BoardStateEvent GetOutEvent(BoardData board, AthleteTeamSide side, Vector2 cords)
    {
        // Both bounds are inclusive, and the far one is a unit inside the width: with a width of
        // 100, X = 0 is over the home line and X = 99 over the away line.
        var overHomeLine = cords.X <= 0;
        var overAwayLine = cords.X >= board.Size.Width - 1;
        var overOwnLine = side == AthleteTeamSide.Home ? overHomeLine : overAwayLine;

        // The side's own line is asked first. If Home put the ball out at X = 0, the result is a
        // CornerEvent; at Width - 1 it is an OutGoalieSaveEvent; with X between the two it is an
        // OutEvent. Away gets the first two the other way round. Since only X is compared, a ball
        // beyond an end line and a side line at once counts as over the end line.
        return overOwnLine ? new CornerEvent(side, cords)
            : overHomeLine || overAwayLine ? new OutGoalieSaveEvent(side)
            : new OutEvent(side, cords);
    }

    /// <summary>The events of the action, then those of the stops of play that it caused, then those of the bot that decided it.</summary>
    public GPEResult<List<BoardEvent>> ExecuteAthleteAction(ExecuteProps props)
    {
        // The type travels beside the props because the action keeps its own: a TapPassGrounded is
        // run by the batch for PassGroundedIntent, while props.Action.Type still says
        // TapPassGrounded. Code further down that reads the action's type sees the button, not the
        // intent.
        var type = OverrideExecuteTypes(props.Action);
        var executed = GetExecute(type, OverrideExecuteProps(type, props)).Execute();
        if (!executed.Ok)
        {
            // Nothing is added to a failure: neither stops of play nor the events of the deciding
            // bot.
            return executed;
        }

        if (HasStateEvents(executed, out var stateEvents))
        {
            // Walks through the copy, so the AddRange below cannot disturb the loop. State events
            // that a stop itself returns are appended like others, but not executed here.
            foreach (var stateEvent in stateEvents)
            {
                var state = ExecuteStateEvent(stateEvent, props.Board);
                if (!state.Ok)
                {
                    // The failed stop becomes the whole answer. Events gathered until then are not
                    // returned, and later stops are not run.
                    return state;
                }

                executed.Value.AddRange(state.Value);
            }
        }

        // Extends the very list that the handler returned, and comes last so that the order of
        // events holds. It is reached only when the action and its stops have succeeded.
        executed.Value.AddRange(props.Action.Events);

        return executed;
    }

    public GPEResult<List<BoardEvent>> ExecuteStateEvent(BoardStateEvent boardEvent, BoardData board)
    {
        // Chosen by the event's runtime type. A new kind of BoardStateEvent needs an arm here, or
        // the throw ends the step with an exception instead of a failed result.
        IStateExecute execute = boardEvent switch
        {
            GoalEvent goal => new GoalStateExecute(this, Blackboard(goal)),
            OutEvent throwIn => new OutStateExecute(this, Blackboard(throwIn)),
            CornerEvent corner => new CornerStateExecute(this, Blackboard(corner)),
            OutGoalieSaveEvent goalKick => new OutGoalieSaveStateExecute(this, Blackboard(goalKick)),
            GoalieSaveEvent save => new GoalieSaveStateExecute(this, Blackboard(save)),
            _ => throw new ArgumentOutOfRangeException(nameof(boardEvent), boardEvent, "Nothing handles this state event"),
        };

        return execute.Execute();

        // Generic, so that each handler gets a blackboard typed to its own event and need not cast
        // it.
        BoardStateBlackboard<T> Blackboard<T>(T stateEvent)
            where T : BoardStateEvent => new(config, Context, board, stateEvent);
    }

    /// <summary>Ends the flight of a ball that no athlete has reached. Beyond the lines that stops the play.</summary>
    public GPEResult<List<BoardEvent>> SetLooseBall(BoardData board)
    {
        // The challenge of the flight is closed before anything else, so a stop of play executed
        // below already finds it cleared.
        Context.ClearChallenge(ChallengeActionType.InTransition);
        board.SetLooseBall();

        var cords = board.Ball.Cords;
        // Uses the same X bounds as GetOutEvent and adds Y. On a board of 100 by 60, a ball at Y =
        // 59 is out and one at Y = 58.5 is still in play, which gives a success with no events.
        var isOut = cords.X <= 0 || cords.X >= board.Size.Width - 1 || cords.Y <= 0 || cords.Y >= board.Size.Height - 1;

        return isOut
            ? ExecuteStateEvent(GetOutEvent(board, board.Ball.LastTouch, cords), board)
            : GPEResult.Resolve<List<BoardEvent>>([]);
    }

    /// <summary>
    /// Turns an intent into the action to run on contact, for the same athlete and target. It
    /// answers false, with null, for a type that GetCollisionActionType does not list, such as Run.
    /// </summary>
    public bool GetCollisionAction(IntentChallengeEvent intent, [NotNullWhen(true)] out AthleteAction? collisionAction)
    {
        collisionAction = GetCollisionActionType(intent.ActionType) is { } type
            ? config.GetCoreAthleteAction(type, intent.AthleteId, intent.ActionTo)
            : null;

        return collisionAction is not null;
    }

    /// <summary>How well an athlete does an action. The scores of two athletes decide a challenge.</summary>
    public GPEResult<TossScorePayload> CalcScore(
        AthleteData athlete, ScoreChallengeActionData invokerAction, int actionLevel, ActionRangeData rangeFactors, Vector2 actionTo,
        BoardData board)
    {
        var payload = TossScorePayload.Create(_scoreEvaluator, invokerAction, actionLevel, rangeFactors, athlete, actionTo, board);
        var value = _scoreEvaluator.Evaluate(invokerAction.FactorFormula(payload.Factors), athlete.Trainables);
        // Halves go away from zero: 0.5 becomes 1 and 2.5 becomes 3, where the default rounding to
        // even would give 0 and 2. This matters at the bottom, since 0.5 still passes the test
        // below and 0.4 does not.
        payload.Score = (int)Math.Round(value, MidpointRounding.AwayFromZero);

        // A score that rounds to zero or less is a failure, so callers that get a payload can rely
        // on a score of at least 1.
        return payload.Score > 0
            ? GPEResult.Resolve(payload)
            : GPEResult.Failure<TossScorePayload>(
                GPEErrorCode.OutOfRange,
                string.Create(
                    CultureInfo.InvariantCulture,
                    $"Score is Zero - check if action {invokerAction.Id} is out of range {payload.RangeFactor} for {athlete}"));
    }

    public T GetAction<T>(string id)
        where T : AthleteActionData => ActionsCatalog.GetAction<T>(id);

    public ActionRangeData GetActionRange(ActionRangeType actionRangeType) => ActionsRangeCatalog.GetRange(actionRangeType);

    public BoardPresetsConfig BoardPresets(AthleteTeamSide side) => config.Presets(side);

    /// <summary>
    /// Built anew on each call from the board and action in the props, so two calls do not share
    /// one blackboard.
    /// </summary>
    public OutcomesActionBlackboard<T> GetOutcomesActionBlackboard<T>(ExecuteProps props)
        where T : OutcomesActionData => new(config, props.Board, props.Action);

    public CollisionActionBlackboard<T> GetCollisionActionBlackboard<T>(ExecuteProps props)
        where T : AthleteActionData => new(config, props.Board, props.Action);

    /// <summary>A press or a tackle goes for the holder, wherever the athlete has aimed.</summary>
    public ExecuteProps OverrideExecuteProps(AthleteActionType type, ExecuteProps props) =>
        type is AthleteActionType.PressIntent or AthleteActionType.TackleIntent ? OverrideActionToHolder(props) : props;

    /// <summary>
    /// Of the holder's tackle points, the one nearest to the original target becomes the new
    /// target. Without a holder the props stay as they are, and the batch for a tackle or press
    /// then contains a step that fails with CantFindBallHolder.
    /// </summary>
    public ExecuteProps OverrideActionToHolder(ExecuteProps props) =>
        props.Board.GetBallHolder() is { } holder
            ? props.AdjustAction(props.Action.UpdateActionTo(holder.TackleCords().ClosestTo(props.Action.To)))
            : props;

    /// <summary>
    /// Expects a type that has been through OverrideExecuteTypes, as the Tap types have no arm and
    /// would throw. DefendBallIntent and the goalkeeper's two intercept intents have none either:
    /// ActionBatchFactory creates those as parts of a batch. Handlers for contact are also told
    /// which intent led to them, for example InterceptPass with InterceptPassIntent.
    /// </summary>
    private IActionExecute GetExecute(AthleteActionType type, ExecuteProps props) => type switch
    {
        AthleteActionType.Hold => new HoldExecute(this, props),
        AthleteActionType.Walk or AthleteActionType.Run or AthleteActionType.Sprint or AthleteActionType.Nitro =>
            new MoveExecute(this, props),
        AthleteActionType.PickupBall => new PickupBallExecute(this, props),
        AthleteActionType.TackleOutOfRange => new OutOfRangeExecute(this, props, AthleteActionType.TackleIntent),
        AthleteActionType.SlideTackleOutOfRange => new OutOfRangeExecute(this, props, AthleteActionType.SlideTackleIntent),

        AthleteActionType.PassGroundedIntent or AthleteActionType.PassLoftedIntent
            or AthleteActionType.ShotGroundedIntent or AthleteActionType.ShotLoftedIntent
            or AthleteActionType.TackleIntent or AthleteActionType.SlideTackleIntent or AthleteActionType.PressIntent =>
            ActionBatchFactory.Use(this, config).Batch(type, props),
        AthleteActionType.InterceptPassIntent or AthleteActionType.InterceptShotIntent => new InterceptIntentExecute(this, props),
        AthleteActionType.ReceivePassIntent => new ReceivePassIntentExecute(this, props),

        AthleteActionType.PassGrounded => new PassExecute(this, props, AthleteActionType.PassGroundedIntent),
        AthleteActionType.PassLofted => new PassExecute(this, props, AthleteActionType.PassLoftedIntent),
        AthleteActionType.ShotGrounded => new ShotExecute(this, props, AthleteActionType.ShotGroundedIntent),
        AthleteActionType.ShotLofted => new ShotExecute(this, props, AthleteActionType.ShotLoftedIntent),
        AthleteActionType.DefendBall => new DefendBallExecute(this, props),
        AthleteActionType.InterceptPass => new InterceptExecute(this, props, AthleteActionType.InterceptPassIntent),
        AthleteActionType.InterceptShot => new InterceptExecute(this, props, AthleteActionType.InterceptShotIntent),
        AthleteActionType.GoalieInterceptPass => new GoalieInterceptExecute(this, props, AthleteActionType.GoalieInterceptPassIntent),
        AthleteActionType.GoalieInterceptShot => new GoalieInterceptExecute(this, props, AthleteActionType.GoalieInterceptShotIntent),
        AthleteActionType.ReceivePass => new ReceivePassExecute(this, props),
        AthleteActionType.Tackle => new TackleExecute(this, props, AthleteActionType.TackleIntent),
        AthleteActionType.SlideTackle => new TackleExecute(this, props, AthleteActionType.SlideTackleIntent),
        AthleteActionType.Press => new TackleExecute(this, props, AthleteActionType.PressIntent),

        _ => throw new ArgumentOutOfRangeException(paramName: null, $"Can't find execute for type - {type}"),
    };
}
