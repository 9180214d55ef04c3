/*
 * Brings a match into situations in which play would stand still and checks that it goes on. The
 * tests use a PlayedMatch that does not play itself, disturb the ball, a pass or the athletes'
 * actions, and run the game until things are in order again. Apart from the test of the lunge,
 * they then read the failures collected by the game, which must name the watch as their owner.
 */
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Parameters;
using Client.Match.Actors.States;
using Client.Match.Bridge;
using Client.Match.Input;
using Newtonsoft.Json;
using Scene.Input;

namespace Tests.Client.Match.Actors;

/// <summary>What would stop a match for good, and how it goes on.</summary>
public sealed class PlayWatchTests
{
    /// <summary>
    /// The owner by which the tests tell the watch's reports from other failures.
    /// </summary>
    private const string Watch = "PlayWatch";

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_ball_on_its_way_to_nobody_is_picked_up_by_somebody(bool isPlayed)
    {
        using var stage = new PlayedMatch(playsItself: false);
        stage.ReleaseBall(isPlayed);
        Assert.Equal(BallState.InTransition, stage.Match.GetBallData().State);

        stage.Game.Until(() => stage.Holder is not null);
        // Assert.All accepts an empty list: a report by the watch is allowed here but not
        // demanded, while one by anybody else fails the test.
        Assert.All(stage.Game.ExpectAll(), failure => Assert.Equal(Watch, failure.Owner));
    }

    /// <summary>No range of a pass has a flight.</summary>
    [Fact]
    public void A_pass_that_fails_keeps_nobody_and_nothing()
    {
        using var stage = new PlayedMatch(playsItself: false);
        // The only entry left for passes sets a rotation speed and no ball movements. It has to be
        // in place before the key is tapped.
        stage.Game.Root.GetRecord<StateParametersRecord>().SortedParameters[ActionState.Pass] =
            [new StateParameterPair(new StateParameterDescription(ActionId: null), JsonConvert.DeserializeObject<PassStateParameters>("""{"athleteRotationSpeed": 900}""")!)];
        var passer = stage.Selected;
        stage.Tap(Key.J);
        // The passer still has the ball right after the tap, so without this first wait the next
        // one would be over at once.
        stage.StepsUntil(() => stage.Match.IsBallInTransition);
        stage.StepsUntil(() => stage.Holder is not null);

        Assert.NotEqual(ActionState.Pass, stage.Pitch.GetCurrentState(passer));
        Assert.Contains(stage.Game.ExpectAll(), failure => failure.Owner == Watch);
    }

    [Fact]
    public void Whoever_has_the_ball_for_the_engine_gets_it_on_the_pitch()
    {
        using var stage = new PlayedMatch(playsItself: false);
        // Only the ball on the pitch is let go; nothing here tells the match that its holder has
        // changed, so the two disagree.
        stage.Game.Do(() => stage.Ball.DetachBallFromAthlete());

        stage.Game.Until(() => !stage.Ball.IsFree());

        Assert.Equal(stage.Holder, stage.Ball.SceneObject.GetComponentInParent<GBMatchAthleteActor>()!.ID);
        Assert.All(stage.Game.ExpectAll(), failure => Assert.Equal(Watch, failure.Owner));
    }

    [Fact]
    public void Everybody_but_the_users_athlete_gets_something_to_do()
    {
        using var stage = new PlayedMatch(playsItself: false);
        stage.ReleaseBall();
        Assert.False(stage.Match.IsKickOffState);
        var selected = stage.Selected;
        var others = stage.Match.GetAthletesData().Select(athlete => athlete.ID).Where(id => id != selected).ToList();
        // The user's athlete is left out, since he waits for the user and need not be given an
        // action.
        stage.Game.Do(() => others.ForEach(stage.Pitch.ClearAction));

        stage.Game.Until(() => others.TrueForAll(id => stage.Actors.GetCurrentAction(id) is not null));
        Assert.All(stage.Game.ExpectAll(), failure => Assert.Equal(Watch, failure.Owner));
    }

    [Fact]
    public void A_lunge_that_cannot_begin_gives_the_stick_back()
    {
        using var stage = new PlayedMatch(playsItself: false);
        stage.KickOff();
        stage.ReleaseBall();
        stage.Game.Do(() =>
        {
            stage.Match.UpdateBallPosition(new(20, 0));
            stage.Pitch.ReportBallLoose();
        });

        // Until the ball is back in play, nobody may go for it.
        stage.Game.Do(stage.Game.Module<IPlayerActionModule>().Tackle);
        Assert.Equal(ActionState.Tackle, stage.Actors.GetCurrentAction(stage.Selected)?.State);
        // At least one step, because the action was still there on the line before, and at most
        // 12, a fifth of a second at sixty steps a second.
        Assert.InRange(stage.StepsUntil(() => stage.Actors.GetCurrentAction(stage.Selected) is null), 1, 12);
    }
}
