/*
 * Grants buffs in two situations. At the end of an action, ActionExecute hands the plain class the
 * buffs that HandleStamina returned, and it grants the self boosts among them. After a collision,
 * ActionCollisionExecute passes its result to the generic class, which matches the triggers of
 * each carried buff with the collision's action type, finds the receivers by the class of the
 * template and appends the new events. Both ways end in the same AddBuff, which writes the buff to
 * the board and returns the event; putting that event into a result is left to the caller.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>Gives athletes the buffs that they have earned, and reports each.</summary>
public sealed class ActionBuffsFactory(ActionExecutionManager manager, BoardData board)
{
    public static ActionBuffsFactory Use(ActionExecutionManager manager, BoardData board) => new(manager, board);

    /// <summary>For the buffs that fire at a contact with the ball.</summary>
    public static ActionBuffsFactory<T> Use<T>(ActionExecutionManager manager, CollisionActionBlackboard<T> blackboard)
        where T : AthleteActionData => new(manager, blackboard);

    public List<BoardEvent> AddSelfBuffs(AthleteData athlete, List<ActionBuffPayload> buffs, AthleteActionType invokeAction)
    {
        List<BoardEvent> events = [];
        foreach (var buff in buffs)
        {
            // No collision is at hand here to name another receiver, so the other types are passed
            // over.
            if (buff.Type == AthleteBuffType.BoostSelf)
            {
                events.Add(AddBuff(athlete, buff, invokeAction));
            }
        }

        return events;
    }

    public AthleteBuffEvent AddBuff(AthleteData athlete, ActionBuffPayload buff, AthleteActionType invokeAction)
    {
        // The board receives the bare template. The invoker's id and the target side stay in the
        // payload, from which the event is made.
        board.AddAthleteBuff(athlete.Id, buff.Buff);

        return manager.Context.CreateBuffEvent(athlete, invokeAction, buff);
    }
}

/// <summary>Fires the buffs that the events of a collision carry.</summary>
public sealed class ActionBuffsFactory<T>(ActionExecutionManager manager, CollisionActionBlackboard<T> blackboard)
    where T : AthleteActionData
{
    private readonly BoardData _board = blackboard.Board;
    private readonly ActionBuffsFactory _buffs = ActionBuffsFactory.Use(manager, blackboard.Board);

    public GPEResult<List<BoardEvent>> AddBuffs(GPEResult<List<BoardEvent>> result)
    {
        if (!result.Ok)
        {
            return result;
        }

        // Collected apart and appended after the loop, because OfType reads the list lazily and
        // adding to it meanwhile would throw an InvalidOperationException.
        List<BoardEvent> buffEvents = [];
        foreach (var collision in result.Value.OfType<CollisionEvent>())
        {
            foreach (var buff in collision.Buffs)
            {
                if (buff.Triggers.Contains(collision.ActionType))
                {
                    buffEvents.AddRange(Execute(collision, buff));
                }
            }
        }

        // Extends the list that came in, and the same result goes back to the caller.
        result.Value.AddRange(buffEvents);

        return result;
    }

    public List<AthleteBuffEvent> ExecuteBoostSelf(CollisionEvent collision, ActionBuffPayload buff) =>
        AddBuff(_board.GetAthlete(collision.AthleteId), collision, buff);

    /// <summary>The teammate is the receiver who meets the ball: the buff has come to him with the challenge.</summary>
    public List<AthleteBuffEvent> ExecuteBoostTeammate(CollisionEvent collision, ActionBuffPayload buff) =>
        AddBuff(_board.GetAthlete(collision.AthleteId), collision, buff);

    /// <summary>For the athlete who lost the ball to a won attempt.</summary>
    public List<AthleteBuffEvent> ExecuteSmashTarget(CollisionEvent collision, ActionBuffPayload buff) =>
        collision is CollisionChallengeAttemptEvent { State: ChallengedEventState.Won } attempt
            ? AddBuff(_board.GetAthlete(attempt.RivalAthleteId), collision, buff)
            : [];

    /// <summary>
    /// CollectBuffs points the buffs of an opened contest at the origin's OtherSide, so such a buff
    /// strikes when that side touches the ball and is skipped when a teammate of the origin does.
    /// </summary>
    public List<AthleteBuffEvent> ExecuteSmashOpponent(CollisionEvent collision, ActionBuffPayload buff) =>
        _board.GetAthlete(collision.AthleteId) is { } athlete && athlete.Side == buff.TargetSide ? AddBuff(athlete, collision, buff) : [];

    /// <summary>
    /// The distance is measured from the collision's ActionTo, not from the athlete who met the
    /// ball. Several athletes may be hit, or none.
    /// </summary>
    public List<AthleteBuffEvent> ExecuteSmashOpponents(CollisionEvent collision, ActionBuffPayload buff) =>
        _board.GetAthletes(buff.TargetSide)
            .FindAll(athlete => athlete.Cords.DistanceTo(collision.ActionTo) <= buff.Radius)
            .ConvertAll(athlete => AddBuff(athlete, buff, collision.ActionType));

    public AthleteBuffEvent AddBuff(AthleteData athlete, ActionBuffPayload buff, AthleteActionType invokeAction) =>
        _buffs.AddBuff(athlete, buff, invokeAction);

    private List<AthleteBuffEvent> Execute(CollisionEvent collision, ActionBuffPayload buff) => buff.Buff switch
    {
        BoostSelfBuffTemplate => ExecuteBoostSelf(collision, buff),
        BoostTeammateBuffTemplate => ExecuteBoostTeammate(collision, buff),
        SmashTargetBuffTemplate => ExecuteSmashTarget(collision, buff),
        SmashOpponentBuffTemplate => ExecuteSmashOpponent(collision, buff),
        SmashOpponentsBuffTemplate => ExecuteSmashOpponents(collision, buff),
        _ => [],
    };

    /// <summary>
    /// When no receiver is found, the buff is dropped and the collision still succeeds.
    /// </summary>
    private List<AthleteBuffEvent> AddBuff(AthleteData? receiver, CollisionEvent collision, ActionBuffPayload buff) =>
        receiver is null ? [] : [AddBuff(receiver, buff, collision.ActionType)];
}
