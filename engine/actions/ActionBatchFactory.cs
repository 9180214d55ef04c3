using Engine.Actions.Execute;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions;

/// <summary>
/// Decides, when an athlete plays the ball or goes for it, who else takes part: the opponents on the ball's way,
/// the goalkeeper, the receiver, the holder who defends the ball.
/// </summary>
public sealed class ActionBatchFactory(ActionExecutionManager manager, ConfigSuite config)
{
    private readonly ConfigBlackboard _blackboard = new(config);
    private readonly PassiveSkillManager _passiveSkills = PassiveSkillManager.Use(config, manager);

    public static ActionBatchFactory Use(ActionExecutionManager manager, ConfigSuite config) => new(manager, config);

    public static bool IsShotIntent(ExecuteProps props) =>
        props.Action.Type is AthleteActionType.ShotGroundedIntent or AthleteActionType.ShotLoftedIntent;

    public ActionsBatchExecute Batch(AthleteActionType type, ExecuteProps props) => type switch
    {
        AthleteActionType.PassGroundedIntent or AthleteActionType.PassLoftedIntent => BatchPassExecute(type, props),
        AthleteActionType.ShotGroundedIntent or AthleteActionType.ShotLoftedIntent => BatchShotExecute(type, props),
        AthleteActionType.TackleIntent => BatchTackleExecute(props),
        AthleteActionType.SlideTackleIntent => BatchSlideTackleExecute(props),
        AthleteActionType.PressIntent => BatchPressExecute(props),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "This action involves nobody else"),
    };

    public ActionsBatchExecute BatchPassExecute(AthleteActionType type, ExecuteProps props)
    {
        List<IActionExecute> actions = [new PassIntentExecute(manager, props, MoveToMode.Hold), .. BatchInterceptors(type, props)];
        if (props.GetCoOperativeTeammate(type, _blackboard.GetRangeMaxRadius(ActionRangeType.ReceivePass)) is { } receiver)
        {
            actions.Add(_passiveSkills.AdjustAction(props, AthleteActionType.ReceivePassIntent, receiver));
        }

        return new ActionsBatchExecute(actions);
    }

    public ActionsBatchExecute BatchShotExecute(AthleteActionType type, ExecuteProps props) =>
        new([new ShotIntentExecute(manager, props), .. BatchInterceptors(type, props)]);

    public ActionsBatchExecute BatchTackleExecute(ExecuteProps props) =>
        new([DefendBall(props), new TackleIntentExecute(manager, props)]);

    public ActionsBatchExecute BatchSlideTackleExecute(ExecuteProps props) =>
        new([DefendBall(props), new SlideTackleIntentExecute(manager, props)]);

    /// <summary>Against a press the holder defends the ball as it is: no skill helps.</summary>
    public ActionsBatchExecute BatchPressExecute(ExecuteProps props)
    {
        IActionExecute defence = props.Board.GetBallHolder() is { } holder
            ? new DefendBallIntentExecute(
                manager,
                props.AdjustAction(config.GetCoreAthleteAction(AthleteActionType.DefendBallIntent, holder.Id, props.Action.To)))
            : new NoBallHolderExecute();

        return new ActionsBatchExecute([defence, new PressIntentExecute(manager, props)]);
    }

    /// <param name="type">What the intent is carried out as.</param>
    /// <param name="props">Its action's own type decides how the ball is intercepted.</param>
    public List<IActionExecute> BatchInterceptors(AthleteActionType type, ExecuteProps props)
    {
        var isShot = IsShotIntent(props);
        var intercept = isShot ? AthleteActionType.InterceptShotIntent : AthleteActionType.InterceptPassIntent;
        var goalieIntercept = isShot ? AthleteActionType.GoalieInterceptShotIntent : AthleteActionType.GoalieInterceptPassIntent;
        var range = _blackboard.GetRangeMaxRadius(ActionRangeType.Interception);

        List<IActionExecute> actions = [];
        var hasGoalie = false;
        foreach (var (cords, opponent) in props.GetInterceptors(range, range))
        {
            var isSaving = opponent.IsGoalie && IsInBox(opponent);
            hasGoalie |= isSaving;
            actions.Add(isSaving
                ? _passiveSkills.AdjustAction(props, goalieIntercept, opponent, AdjustInterceptCords(opponent, props.Action.To))
                : _passiveSkills.AdjustAction(props, intercept, opponent, cords));
        }

        // A shot on target always meets the goalkeeper, also one that stands off the ball's way.
        if (isShot && !hasGoalie && props.Self is { } self && props.Board.GetGoalie(self.OtherSide) is { } goalie
            && IsInBox(goalie) && IsActionToInGate(props))
        {
            actions.Add(_passiveSkills.AdjustAction(props, goalieIntercept, goalie, AdjustInterceptCords(goalie, props.Action.To)));
        }

        return actions;
    }

    public bool IsInBox(AthleteData athlete) => config.Presets(athlete.Side).Areas[BoardAreas.Box].IsInside(athlete.Cords);

    public bool IsActionToInGate(ExecuteProps props) =>
        props.Self is { } self && config.Presets(self.Side).Areas[BoardAreas.OpponentGate].IsInside(props.Action.To);

    /// <summary>The point of the ball's target that the goalkeeper can reach.</summary>
    public Vector2 AdjustInterceptCords(AthleteData goalie, Vector2 actionTo) =>
        manager.GetActionRange(ActionRangeType.GoalieInterception).GetInside(goalie.Cords, actionTo);

    private IActionExecute DefendBall(ExecuteProps props) =>
        props.Board.GetBallHolder() is { } holder
            ? _passiveSkills.AdjustAction(props, AthleteActionType.DefendBallIntent, holder)
            : new NoBallHolderExecute();

    /// <summary>The holder can lose the ball between the decision to go for him and the deed.</summary>
    private sealed class NoBallHolderExecute : IActionExecute
    {
        public GPEResult<List<BoardEvent>> Execute() =>
            GPEResult.Failure<List<BoardEvent>>(GPEErrorCode.CantFindBallHolder, "Can't find ball holder");
    }
}
