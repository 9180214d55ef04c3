/*
 * Follows two kinds of stamina step by step through time. The limited one is driven by durations:
 * Activate spends, Update recovers. The momentum one takes the seconds left on the clock, so its
 * arguments fall as time goes on. Each test keeps one object throughout, so every call builds on
 * the one before it.
 */
using Engine.Actions.Execute;
using Engine.Board;
using Engine.Board.Configs;

namespace Tests.Engine.Board;

public sealed class StaminaTests
{
    /// <summary>
    /// The states are given out of order and get their index by rising threshold: 0.3 is 0, 0.7 is
    /// 1 and 1 is 2.
    /// </summary>
    private static readonly AthleteLimitedStaminaData Rules = new(
        AthleteStaminaType.Sprint,
        initial: 1,
        recoveryPerSecond: 0.1f,
        reducePerSecond: 0.5f,
        [new(1, 2, 0, null), new(0.3f, 1, -0.3f, [AthleteGestureType.Exhausted]), new(0.7f, 0, -0.1f, null)]);

    [Fact]
    public void A_sprint_costs_at_least_a_tenth_of_a_second_and_falling_into_a_lower_state_stops_recovery()
    {
        var stamina = new AthleteLimitedStamina(Rules, status: -1);

        // A status of -1 starts from the initial 1. The 0.05 seconds are charged as 0.1, which at
        // 0.5 per second costs 0.05.
        stamina.Activate(0.05f);
        Assert.Equal((0.95f, 2), (stamina.Status, stamina.StateIndex));

        stamina.Activate(1);
        Assert.Equal((0.45f, 1, -0.1f), (MathF.Round(stamina.Status, 3), stamina.StateIndex, stamina.BuffFactor));

        stamina.Update(10); // only ends the 2 s of rest
        Assert.Equal(0.45f, stamina.Status, 0.001f);

        stamina.Update(1);
        Assert.Equal(0.55f, stamina.Status, 0.001f);
    }

    [Fact]
    public void Momentum_builds_while_the_ball_is_kept_and_fires_once()
    {
        var buff = new BoostSelfBuffTemplate([], 0.5f, 4);
        var level = new OutcomeActionLevelData(ActionRangeType.Hold, [], [buff], cooldown: 6);
        var stamina = new AthleteMomentumSkillStamina("skill:x", level, buildMomentumDuration: 3, AthleteTeamSide.Home);

        Assert.Empty(stamina.Activate(80));
        Assert.Empty(stamina.Activate(78.5f));
        Assert.Equal(0.5f, stamina.Status);

        // 3.1 seconds after the start at 80, the three seconds of building are complete.
        var fired = Assert.Single(stamina.Activate(76.9f));
        Assert.Equal((buff, "skill:x"), (fired.Buff, fired.InvokerActionId));

        Assert.Empty(stamina.Activate(75));
        Assert.Equal(1, stamina.Status);
        // 4.1 seconds after firing, the buff's 4 are over and the cooldown of 6 begins; at 66.7
        // that is over too.
        stamina.Activate(72.8f);
        Assert.Equal((MomentumStaminaStateType.Cooldown, 0), (stamina.State.Type, stamina.Status));
        stamina.Activate(66.7f);
        Assert.Equal(MomentumStaminaStateType.BuildMomentum, stamina.State.Type);

        stamina.Dump(60);
        Assert.Equal(new MomentumStaminaState(MomentumStaminaStateType.NoMomentum, 60, 60), stamina.State);
        // A second dump does not restart the state, which keeps 60.
        stamina.Dump(50);
        Assert.Equal(60, stamina.State.StartedAt);
    }
}
