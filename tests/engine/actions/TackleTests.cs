/*
 * Plays tackles through TestMatch, from the intent to the contact with the ball holder. Execute
 * tosses the tackle and returns an attempt event that already carries its State; Collide then
 * reports the contact, after which the tests look at who holds the ball. xUnit creates the class
 * anew for each case, so the holder and the configuration in the fields start fresh. The holder
 * has power 1, which makes a tackler with 1000 the certain winner and one with 1 his equal.
 */
using System.Numerics;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Tests.Engine.Actions;

public sealed class TackleTests
{
    private readonly ConfigSuite _config = TestPitch.CreateConfig();
    private readonly AthleteData _holder = TestMatch.Home(AthleteRole.Striker, 20, 13);

    [Theory]
    [InlineData(1000, null, true)]
    [InlineData(1, null, false)] // a tie goes to the holder
    [InlineData(1, ChallengedEventState.Won, true)]
    [InlineData(1000, ChallengedEventState.Lost, false)]
    public void The_better_toss_wins_the_ball_unless_a_ticket_decides(int power, ChallengedEventState? ticket, bool isWon)
    {
        var tackler = TestMatch.Away(AthleteRole.Defender, 24, 13, power);
        // The ticket is bound to a side and an action id and may be used once; with it the weaker
        // tackler wins and the stronger one loses. The last assertion reads the same object to see
        // its count go from 1 to 0.
        List<TossTicket> tickets = ticket is null ? [] : [new TossTicket(tackler.Side, "core:tackle-intent", 1, ticket)];
        var match = new TestMatch(_config, tickets, _holder, tackler).WithBall(_holder);

        // The tackle is aimed at the tackler's own tile, yet ActionTo comes out beside the holder:
        // the target is worked out from the holder's place and not taken from the caller.
        var tackle = match.Execute(AthleteActionType.TackleIntent, tackler, tackler.Cords).OfType<IntentChallengeAttemptEvent>().Single();
        match.Collide(tackle);

        // The holder looks to the right: of the tiles before him the tackler reaches the nearest.
        Assert.Equal(new Vector2(22, 13), tackle.ActionTo);
        Assert.Equal(isWon ? tackler.Id : _holder.Id, match.Board.Ball.HolderId);
        Assert.All(tickets, used => Assert.Equal(0, used.Count));
    }

    /// <summary>
    /// A contest counts each type of tackle by itself: the second TackleIntent is lost with a toss
    /// of 0 in spite of power 1000, while the first SlideTackleIntent gets a toss of its own. The
    /// attempts have to run in this order, with no collision reported between them.
    /// </summary>
    [Fact]
    public void Only_the_first_tackle_of_a_contest_is_tossed()
    {
        var tackler = TestMatch.Away(AthleteRole.Defender, 22, 13, power: 1000);
        var match = new TestMatch(_config, _holder, tackler).WithBall(_holder);

        List<AthleteActionType> types =
            [AthleteActionType.TackleIntent, AthleteActionType.TackleIntent, AthleteActionType.SlideTackleIntent];
        var attempts = types.ConvertAll(type => match.Execute(type, tackler, _holder.Cords).OfType<IntentChallengeAttemptEvent>().Single());

        Assert.Equal(
            [ChallengedEventState.Won, ChallengedEventState.Lost, ChallengedEventState.Won], attempts.Select(attempt => attempt.State));
        Assert.Equal(0, attempts[1].TossResult);
    }

    [Fact]
    public void Whoever_passes_before_the_contact_can_be_tackled_when_the_ball_comes_back()
    {
        var tooLate = TestMatch.Away(AthleteRole.Defender, 22, 13);
        var tackler = TestMatch.Away(AthleteRole.Midfielder, 22, 14, power: 1000);
        var match = new TestMatch(_config, _holder, tooLate, tackler).WithBall(_holder);
        // This tackle gets no collision, so it is still open when the holder passes. Were it to
        // stay open, the second tackler's attempt would count as a repeat and be lost.
        match.Execute(AthleteActionType.TackleIntent, tooLate, _holder.Cords);
        var pass = match.Execute(AthleteActionType.PassGroundedIntent, _holder, new Vector2(30, 13));
        match.Collide(pass.OfType<IntentChallengeEvent>().Single());
        match.WithBall(_holder);

        match.Collide(match.Execute(AthleteActionType.TackleIntent, tackler, _holder.Cords).OfType<IntentChallengeAttemptEvent>().Single());

        Assert.Equal(tackler.Id, match.Board.Ball.HolderId);
    }

    [Theory]
    [InlineData(AthleteActionType.TackleIntent)]
    [InlineData(AthleteActionType.SlideTackleIntent)]
    [InlineData(AthleteActionType.PressIntent)]
    public void Nobody_is_tackled_when_nobody_has_the_ball(AthleteActionType type)
    {
        var tackler = TestMatch.Away(AthleteRole.Defender, 22, 13);
        // Without WithBall the ball lies at the centre and has no holder.
        var match = new TestMatch(_config, _holder, tackler);

        Assert.Equal(GPEErrorCode.CantFindBallHolder, match.TryExecute(type, tackler, _holder.Cords).Error?.Code);
    }

    [Fact]
    public void A_tackle_at_nobody_looks_like_a_tackle_and_costs_its_own_cooldown()
    {
        var tackler = TestMatch.Away(AthleteRole.Defender, 40, 13);
        var match = new TestMatch(_config, _holder, tackler).WithBall(_holder);

        var missed = (AthleteActionEvent)match.Execute(AthleteActionType.TackleOutOfRange, tackler, _holder.Cords).Single();
        Assert.Equal((AthleteActionType.TackleIntent, BoardActionOutcomeType.OutOfRange), (missed.ActionType, missed.OutcomeType));

        // The action has a cooldown of 2 seconds. After 1 second the share still to run is 1 / 2 =
        // 0.5; after another 1.5 seconds, 2.5 in all, it is over.
        match.Pass(seconds: 1);
        var tooEarly = match.TryExecute(AthleteActionType.TackleOutOfRange, tackler, _holder.Cords);
        Assert.Equal("Action core:tackle-out-of-range is on cooldown", tooEarly.Error?.Message);
        Assert.Equal(0.5f, match.Control.GetActionCooldown(tackler.Id, "core:tackle-out-of-range"));

        match.Pass(seconds: 1.5f);
        Assert.True(match.TryExecute(AthleteActionType.TackleOutOfRange, tackler, _holder.Cords).Ok);
    }
}
