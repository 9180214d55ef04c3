using Engine.Actions.Execute;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions;

/// <summary>The view that the handler of one action has of the match.</summary>
public abstract class ActionBlackboard<T>(ConfigSuite config, BoardData board, AthleteAction action) : BoardBlackboard(config, board)
    where T : AthleteActionData
{
    public AthleteAction Action { get; set; } = action;

    public T ActionData { get; } = config.GetActionData<T>(action.ActionId);

    public AthleteData Self { get; } = board.Athletes[action.AthleteId];

    public bool IsHeldBySelf() => IsHolder(Self);

    public bool IsHolder(AthleteData athlete) => Board.Ball.State == BallState.Held && Board.Ball.HolderId == athlete.Id;

    /// <summary>The first attempt to win a contest that this step has brought.</summary>
    public IntentChallengeAttemptEvent? ScanForChallengeEvent() => Events.OfType<IntentChallengeAttemptEvent>().FirstOrDefault();

    public bool HasActionCooldown() => Self.HasCooldown(ActionData.Id);

    /// <summary>Keyed by the catalogue's id: all levels of an action share one cooldown.</summary>
    public void AddActionCooldown()
    {
        if (ActionData is not OutcomesActionData outcomes)
        {
            return;
        }

        var cooldown = outcomes.Level(Action.Level).Cooldown;
        if (!cooldown.Approximately(0))
        {
            var now = Board.Time.SecondsLeft;
            Board.AddAthleteActionCooldown(Self.Id, ActionData.Id, new AthleteCooldown(now, now - cooldown));
        }
    }

    /// <summary>Brings the athlete's stamina up to now and charges the action to it. Returns the buffs that this has earned.</summary>
    public List<ActionBuffPayload> HandleStamina()
    {
        var now = Board.Time.SecondsLeft;
        Self.UpdateStamina(now);

        List<ActionBuffPayload> buffs = [];
        if (Action.Type == AthleteActionType.Sprint)
        {
            buffs.AddRange(Self.ActivateStamina(AthleteStaminaType.Sprint, Action.TapSeconds));
        }

        if (Self.HasStamina(AthleteStaminaType.Possession) && IsHeldBySelf())
        {
            buffs.AddRange(Self.ActivateStamina(AthleteStaminaType.Possession, now));
        }

        return buffs;
    }
}
