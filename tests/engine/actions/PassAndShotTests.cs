using System.Numerics;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Tests.Engine.Actions;

public sealed class PassAndShotTests
{
    private readonly ConfigSuite _config = TestPitch.CreateConfig();
    private readonly AthleteData _passer = TestMatch.Home(AthleteRole.Midfielder, 20, 13);
    private readonly AthleteData _receiver = TestMatch.Home(AthleteRole.Striker, 31, 14);

    [Fact]
    public void A_pass_reaches_the_teammate_nearest_to_its_target()
    {
        var match = new TestMatch(_config, _passer, _receiver, TestMatch.Away(AthleteRole.Defender, 40, 20)).WithBall(_passer);

        var events = match.Execute(AthleteActionType.PassGroundedIntent, _passer, new Vector2(30, 13));
        var pass = Assert.IsType<IntentChallengeInvokeEvent>(events[0]);
        var reception = Assert.IsType<IntentChallengeResolveEvent>(Assert.Single(events.Skip(1)));
        Assert.Equal((_receiver.Id, pass.ChallengeId), (reception.AthleteId, reception.ChallengeId));
        Assert.Equal(_passer.Id, match.Board.Ball.HolderId);

        match.Collide(pass);
        Assert.Equal((BallState.InTransition, AthleteTeamSide.Home), (match.Board.Ball.State, match.Board.Ball.Possession));

        match.Collide(reception);
        Assert.Equal((_receiver.Id, _receiver.Cords), (match.Board.Ball.HolderId, match.Board.Ball.Cords));
    }

    [Theory]
    [InlineData(28, false, 28)]
    [InlineData(50, false, 30)] // ten tiles of reach
    [InlineData(50, true, 25)]
    public void A_target_out_of_reach_can_be_drawn_in(int x, bool isKeptInZone, int expectedX)
    {
        var run = _config.GetCoreAthleteAction(AthleteActionType.Run, _passer.Id, new Vector2(x, 13));
        var view = new OutcomesActionBlackboard<OutcomesActionData>(_config, new TestMatch(_config, _passer).Board, run);

        var zone = isKeptInZone ? new AreaData(new Vector2(15, 11), new Vector2(25, 15)) : null;

        Assert.Equal(new Vector2(expectedX, 13), view.AdjustAction(run, zone).To);
    }

    [Theory]
    [InlineData(26f, 14f, 1000, true)]
    [InlineData(26f, 14f, 1, false)] // a tie goes to the passer
    [InlineData(23f, 13f, 1000, false)] // 3 tiles: too close to react
    [InlineData(23.5f, 13f, 1000, true)]
    [InlineData(26f, 17f, 1000, false)] // out of reach of the ball's way
    [InlineData(32f, 13f, 1000, false)] // behind the target
    public void An_opponent_on_the_balls_way_can_intercept(float x, float y, int power, bool isIntercepted)
    {
        var opponent = TestMatch.Away(AthleteRole.Defender, x, y, power);
        var match = new TestMatch(_config, _passer, _receiver, opponent).WithBall(_passer);

        var events = match.Execute(AthleteActionType.PassGroundedIntent, _passer, new Vector2(30, 13));
        var interception = events.OfType<IntentChallengeAttemptEvent>().SingleOrDefault();

        Assert.Equal(isIntercepted, interception is not null);
        if (interception is not null)
        {
            match.Collide((IntentChallengeEvent)events[0]);
            match.Collide(interception);
            Assert.Equal(opponent.Id, match.Board.Ball.HolderId);

            // The contest is over: the receiver comes too late.
            Assert.False(match.Control.ExecuteCollisionEvent((IntentChallengeEvent)events[^1], match.View()).Ok);
        }
    }

    [Theory]
    [InlineData(BoardActionOutcomeType.Deflect, typeof(BallDeflectEvent), BallState.Loose)]
    [InlineData(BoardActionOutcomeType.Crossbar, typeof(BallCrossbarEvent), BallState.Loose)]
    [InlineData(BoardActionOutcomeType.Catch, typeof(BallMoveEvent), BallState.Held)]
    public void What_happens_to_the_ball_was_drawn_with_the_intent(BoardActionOutcomeType outcome, Type ballEvent, BallState expected)
    {
        var block = new ChallengeAttemptActionData(
            ActionDataType.ChallengeAttempt, "skill:block", AthleteActionType.InterceptPassIntent, ChallengeActionType.InTransition,
            "power", [TestPitch.Level(outcome)], null, "block");
        var opponent = TestMatch.Away(AthleteRole.Defender, 26, 14, power: 1000, new AthleteSkillData("skill:block", 1));
        var match = new TestMatch(TestPitch.CreateConfig(block), _passer, opponent).WithBall(_passer);

        var events = match.Execute(AthleteActionType.PassGroundedIntent, _passer, new Vector2(30, 13));
        match.Collide((IntentChallengeEvent)events[0]);
        var contact = match.Collide((IntentChallengeEvent)events[1]);

        Assert.IsType(ballEvent, contact.OfType<BallEvent>().Single());
        Assert.Equal(expected, match.Board.Ball.State);
    }

    [Fact]
    public void Only_the_holder_passes_and_shoots()
    {
        var match = new TestMatch(_config, _passer, _receiver).WithBall(_receiver);

        Assert.Equal(
            "Athlete can't pass if he is not the ball holder",
            match.TryExecute(AthleteActionType.PassGroundedIntent, _passer, TestMatch.Centre).Error?.Message);
        Assert.Equal(
            "Athlete can't shot if he is not the ball holder",
            match.TryExecute(AthleteActionType.ShotGroundedIntent, _passer, TestMatch.Centre).Error?.Message);
        Assert.Equal(0, match.Board.Rng.Index);
    }

    [Theory]
    [InlineData(14f, 1000, true, "skill:dive")]
    [InlineData(14f, 1, false, "core:goalie-intercept-shot-intent")] // beaten, he shows no skill
    [InlineData(18f, 1000, null, null)] // wide: nothing to save
    public void A_shot_on_target_always_meets_the_goalkeeper(float targetY, int power, bool? isSaved, string? shownAction)
    {
        var dive = new ChallengeAttemptActionData(
            ActionDataType.ChallengeAttempt, "skill:dive", AthleteActionType.GoalieInterceptShotIntent, ChallengeActionType.InTransition,
            "power", [TestPitch.Level(BoardActionOutcomeType.Catch)], null, "dive");
        var goalkeeper = TestMatch.Away(AthleteRole.Goalkeeper, 52, 7, power, new AthleteSkillData("skill:dive", 1));
        var shooter = TestMatch.Home(AthleteRole.Striker, 46, 13);
        var match = new TestMatch(TestPitch.CreateConfig(dive), shooter, goalkeeper).WithBall(shooter);

        var events = match.Execute(AthleteActionType.ShotGroundedIntent, shooter, new Vector2(55, targetY));
        var save = events.OfType<IntentChallengeAttemptEvent>().SingleOrDefault();

        Assert.Equal((isSaved, shownAction), (save is null ? null : save.State == ChallengedEventState.Won, save?.ActionId));
        if (isSaved == true)
        {
            match.Collide((IntentChallengeEvent)events[0]);
            var saved = match.Collide(save!);

            Assert.Contains(saved, boardEvent => boardEvent is GoalieSaveEvent { Side: AthleteTeamSide.Away });
            Assert.Equal((MatchState.GoalieSave, goalkeeper.Id), (match.Board.State, match.Board.Ball.HolderId));
            Assert.Equal(new Vector2(53, 13), match.Board.Ball.Cords);
        }
    }
}
