using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>Gives athletes the buffs that they have earned, and reports each.</summary>
public sealed class ActionBuffsFactory(ActionExecutionManager manager, BoardData board)
{
    public List<BoardEvent> AddSelfBuffs(AthleteData athlete, List<ActionBuffPayload> buffs, AthleteActionType invokeAction)
    {
        List<BoardEvent> events = [];
        foreach (var buff in buffs)
        {
            if (buff.Type == AthleteBuffType.BoostSelf)
            {
                events.Add(AddBuff(athlete, buff, invokeAction));
            }
        }

        return events;
    }

    public AthleteBuffEvent AddBuff(AthleteData athlete, ActionBuffPayload buff, AthleteActionType invokeAction)
    {
        board.AddAthleteBuff(athlete.Id, buff.Buff);

        return manager.Context.CreateBuffEvent(athlete, invokeAction, buff);
    }
}

/// <summary>Fires the buffs that the events of a collision carry.</summary>
public sealed class ActionBuffsFactory<T>(ActionExecutionManager manager, CollisionActionBlackboard<T> blackboard)
    where T : AthleteActionData
{
    private readonly BoardData _board = blackboard.Board;
    private readonly ActionBuffsFactory _buffs = new(manager, blackboard.Board);

    public GPEResult<List<BoardEvent>> AddBuffs(GPEResult<List<BoardEvent>> result)
    {
        if (!result.Ok)
        {
            return result;
        }

        List<BoardEvent> buffEvents = [];
        foreach (var collision in result.Value!.OfType<CollisionEvent>())
        {
            foreach (var buff in collision.Buffs)
            {
                if (buff.Triggers.Contains(collision.ActionType))
                {
                    buffEvents.AddRange(
                        Receivers(collision, buff).ConvertAll(athlete => _buffs.AddBuff(athlete, buff, collision.ActionType)));
                }
            }
        }

        result.Value!.AddRange(buffEvents);

        return result;
    }

    private List<AthleteData> Receivers(CollisionEvent collision, ActionBuffPayload buff)
    {
        var athlete = _board.GetAthlete(collision.AthleteId);

        return buff.Buff switch
        {
            BoostSelfBuffTemplate or BoostTeammateBuffTemplate when athlete is not null => [athlete],
            SmashTargetBuffTemplate when Rival(collision) is { } rival => [rival],
            SmashOpponentBuffTemplate when athlete?.Side == buff.TargetSide => [athlete],
            SmashOpponentsBuffTemplate =>
                _board.GetAthletes(buff.TargetSide).FindAll(other => other.Cords.DistanceTo(collision.ActionTo) <= buff.Radius),
            _ => [],
        };
    }

    /// <summary>Whoever lost the ball to a won attempt.</summary>
    private AthleteData? Rival(CollisionEvent collision) =>
        collision is CollisionChallengeAttemptEvent { State: ChallengedEventState.Won } attempt
            ? _board.GetAthlete(attempt.RivalAthleteId)
            : null;
}
