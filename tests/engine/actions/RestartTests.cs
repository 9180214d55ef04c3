using System.Numerics;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Tests.Engine.Actions;

public sealed class RestartTests
{
    private readonly ConfigSuite _config = TestPitch.CreateConfig();
    private readonly AthleteData _homeKeeper = TestMatch.Home(AthleteRole.Goalkeeper, 2, 13);
    private readonly AthleteData _homeMidfielder = TestMatch.Home(AthleteRole.Midfielder, 20, 13);
    private readonly AthleteData _awayKeeper = TestMatch.Away(AthleteRole.Goalkeeper, 53, 13);
    private readonly AthleteData _awayMidfielder = TestMatch.Away(AthleteRole.Midfielder, 35, 13);

    // The midfielders have changed the ball before: the side that had it last counts, not the one before.
    [Theory]
    [InlineData(AthleteTeamSide.Home, 30f, 26f, MatchState.Out, "Away-Midfielder", 30f, 26f)]
    [InlineData(AthleteTeamSide.Away, 30f, 26f, MatchState.Out, "Home-Midfielder", 30f, 26f)]
    [InlineData(AthleteTeamSide.Home, 55f, 20f, MatchState.GoalieSave, "Away-Goalkeeper", 53f, 13f)]
    [InlineData(AthleteTeamSide.Away, 0f, 20f, MatchState.GoalieSave, "Home-Goalkeeper", 2f, 13f)]
    [InlineData(AthleteTeamSide.Home, 0f, 12.9f, MatchState.Corner, "Away-Midfielder", 0f, 0f)]
    [InlineData(AthleteTeamSide.Away, 55f, 13f, MatchState.Corner, "Home-Midfielder", 55f, 26f)] // halfway: down
    public void The_other_side_restarts_when_the_ball_is_out(
        AthleteTeamSide lastSide, float x, float y, MatchState expected, string taker, float takerX, float takerY)
    {
        var last = lastSide == AthleteTeamSide.Home ? _homeMidfielder : _awayMidfielder;
        var match = CreateMatch().WithBall(lastSide == AthleteTeamSide.Home ? _awayMidfielder : _homeMidfielder).WithBall(last);
        match.Board.Ball.InTransition();

        match.BallComesToRest(new Vector2(x, y));

        Assert.Equal((expected, taker), (match.Board.State, match.Board.Ball.HolderId));
        Assert.Equal(new Vector2(takerX, takerY), match.Board.Ball.Cords);
        Assert.Equal(match.Board.Ball.Cords, match.Board.GetBallHolder()!.Cords);
    }

    /// <summary>Whoever has thrown in still stands there when the ball comes back to him and goes out again.</summary>
    [Fact]
    public void The_taker_gets_the_ball_though_an_opponent_stands_where_it_went_out()
    {
        var match = CreateMatch().WithBall(_homeMidfielder);
        _homeMidfielder.Cords = new Vector2(10, 26);
        match.Board.Ball.InTransition();

        match.BallComesToRest(_homeMidfielder.Cords);

        Assert.Equal(_awayMidfielder.Id, match.Board.Ball.HolderId);
    }

    [Fact]
    public void A_ball_that_stays_in_is_loose_and_anybodys()
    {
        var match = CreateMatch().WithBall(_homeMidfielder);
        match.Board.Ball.InTransition();

        Assert.Empty(match.BallComesToRest(new Vector2(30, 20)));
        Assert.Equal(BallState.Loose, match.Board.Ball.State);

        var pickup = match.Control.ExecuteCollisionAction(AthleteActionType.PickupBall, _awayMidfielder.Id, match.View());
        Assert.True(pickup.Ok);
        Assert.Equal(_awayMidfielder.Id, match.Board.Ball.HolderId);
        Assert.False(match.Control.ExecuteCollisionAction(AthleteActionType.PickupBall, _homeMidfielder.Id, match.View()).Ok);
    }

    [Fact]
    public void A_goal_counts_and_the_other_side_kicks_off()
    {
        var match = CreateMatch().WithBall(_homeMidfielder);

        var events = match.Control.Goal(AthleteTeamSide.Home).Value!;

        Assert.Equal(AthleteTeamSide.Home, Assert.IsType<GoalEvent>(events[0]).Side);
        Assert.Equal((1, 0, MatchState.Goal), (match.Board.Score.Home, match.Board.Score.Away, match.Board.State));
        Assert.Equal((_awayMidfielder.Id, new Vector2(28, 13)), (match.Board.Ball.HolderId, match.Board.Ball.Cords));
        Assert.Equal(new Vector2(2, 13), _homeKeeper.Cords);
    }

    [Fact]
    public void A_throw_in_gets_room()
    {
        var near = TestMatch.Away(AthleteRole.Striker, 20, 23);
        var far = TestMatch.Away(AthleteRole.Defender, 40, 20);
        var match = new TestMatch(_config, _homeMidfielder, near, far).WithBall(near);
        _homeMidfielder.Cords = new Vector2(20, 20);
        match.Board.Ball.InTransition();

        match.BallComesToRest(new Vector2(20, 26));

        Assert.Equal(_homeMidfielder.Id, match.Board.Ball.HolderId);
        Assert.Equal((new Vector2(20, 18), 180), (near.Cords, near.LookAt)); // eight tiles away, facing the thrower
        Assert.Equal(new Vector2(40, 20), far.Cords);
    }

    [Fact]
    public void A_goalkeeper_keeps_a_saved_ball_wherever_the_others_line_up()
    {
        // The defender's place in the formation is where the ball is caught.
        var defender = TestMatch.Home(AthleteRole.Defender, 10, 10);
        var match = new TestMatch(_config, defender, _homeKeeper, _awayMidfielder);
        _homeKeeper.Cords = new Vector2(8, 13);
        match.WithBall(_homeKeeper);

        match.Control.SetGoalieSave(AthleteTeamSide.Home);

        Assert.Equal(_homeKeeper.Id, match.Board.Ball.HolderId);
        Assert.Equal((new Vector2(2, 13), new Vector2(8, 13)), (_homeKeeper.Cords, defender.Cords));
    }

    private TestMatch CreateMatch() => new(_config, _homeKeeper, _homeMidfielder, _awayKeeper, _awayMidfielder);
}
