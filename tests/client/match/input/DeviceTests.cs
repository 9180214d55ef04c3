/*
 * Lets a scripted user play one match to its end on each listed device, gathers the states of
 * whichever athlete is selected along the way, and checks that moving, passing, kicking and
 * tackling were among them.
 */
using Bench.Matches;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Selection;
using Scene.Input;
using Server.Tables;
using Sixaside.Samples;

namespace Tests.Client.Match.Input;

public sealed class DeviceTests
{
    [Theory]
    [InlineData(Device.Keyboard)]
    [InlineData(Device.Gamepad)]
    [InlineData(Device.Mouse)]
    public void Every_device_plays_a_whole_match(Device device)
    {
        var bet = TableFile.Read<EconomyTable>(ShippedMatches.ContentFolder, "economy.json").Bet("easy");
        using var match = new ClientMatch(MatchTerms.ForUser(seed: 1, bet), isPlayedByUser: true);
        var user = new ScriptedUser(match, seed: 1) { Hands = Hands.On(device, match.Game.World) };
        var selection = match.Module<IMatchSelectionModule>();
        var done = new HashSet<ActionState>();
        // The condition also drives the match: the user acts, the state is noted, and only then is
        // the end tested.
        match.Game.Until(
            () =>
            {
                user.Play();
                done.Add(match.Module<IMatchActorsModule>().GetCurrentState(selection.SelectedActor!.ID));
                return match.IsIn(MatchState.MatchCompleted);
            },
            "the end of the match");

        // The first set is the one that must be contained, so further states in done are allowed.
        Assert.Superset(new HashSet<ActionState> { ActionState.Move, ActionState.Pass, ActionState.Kick, ActionState.Tackle }, done);
    }
}
