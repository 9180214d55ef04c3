using Client.Core.Tools;
using Client.Match;
using Engine.Board;

namespace Tests.Client.Core.Tools;

public sealed class GPEExtensionsTests
{
    [Fact]
    public void States_of_athletes_have_their_action_in_the_engine()
    {
        Assert.Equal(AthleteActionType.PressIntent, ActionState.Steal.ToAthleteAction());
        Assert.Throws<ArgumentOutOfRangeException>(() => ActionState.SlidingTackle.ToAthleteAction());
        Assert.Equal(InputButtonType.Kick, AthleteActionType.TapShot.ToButtonType());
        Assert.Equal(InputButtonType.Move, AthleteActionType.PassLoftedIntent.ToButtonType());
    }
}
