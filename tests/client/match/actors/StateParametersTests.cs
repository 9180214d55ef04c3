/*
 * Checks which parameters the provider picks for an action: those of its id or, if the id is
 * unknown or missing, the first entry of its state. Same and NotSame compare references, so an
 * equal copy would not pass for the same entry.
 */
using System.Numerics;
using Client.Match;
using Client.Match.Actors.Parameters;
using Client.Match.Actors.States;
using Client.Match.Bridge;
using Engine.Board;

namespace Tests.Client.Match.Actors;

public sealed class StateParametersTests
{
    [Fact]
    public void An_action_looks_like_its_own_entry_or_like_the_first_of_its_state()
    {
        using var game = new TestClient().UntilStarted();
        var provider = game.Module<IStateParametersProvider>();
        // Only state and id vary here; a null id means view data without any action.
        StateParameters For(ActionState state, string? actionId)
        {
            var action = actionId is null ? null : new AthleteAction(actionId, 1, AthleteActionType.Run, "somebody", Vector2.Zero);
            return provider.GetParametersFor(new ActionViewData(state, "somebody", default, default, action, range: 0f));
        }

        var skill = provider.GetParametersFor("skill:slipstream");
        Assert.Same(skill, For(ActionState.Move, "skill:slipstream"));
        Assert.Same(skill, For(ActionState.Move, "skill:slipstream:exhausted"));
        Assert.NotSame(For(ActionState.Move, "core:run"), For(ActionState.Move, "core:run:exhausted"));
        Assert.Same(For(ActionState.Move, "core:run"), For(ActionState.Move, "nobody:knows"));
        Assert.Same(For(ActionState.Move, "core:run"), For(ActionState.Move, actionId: null));
        Assert.IsType<MoveStateParameters>(For(ActionState.MatchEnd, "core:hold"));
        // An id alone names no state to fall back on, so the unknown id that got the run's entry
        // above gives null here.
        Assert.Null(provider.GetParametersFor("nobody:knows"));
    }
}
