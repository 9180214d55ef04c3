/*
 * Checks BoardData by itself, without a match control: reading and writing JSON, the clock,
 * possession, goals, toss tickets, the order of athletes and the fading of buffs. Most tests start
 * from the board in Json, which is read anew for each case because xUnit creates the class each
 * time. Times on the board are seconds left and count down, while UpdateTime and the views take
 * readings that count up; the expected numbers follow from turning one into the other.
 */
using System.Numerics;
using Engine.Board;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tests.Engine.Board;

public sealed class BoardTests
{
    /// <summary>
    /// Buffs and cooldowns start at a higher number than they end, since both are seconds left.
    /// Athlete "a" leaves out his template, skills, buffs and stamina, so reading the board also
    /// shows that these may be missing.
    /// </summary>
    private const string Json =
        """
        {"id":"m-1","matchCount":3,"size":{"width":56,"height":27},"state":"KickOff","field":"street",
         "time":{"duration":90,"seconds-left":30},"score":{"home":1,"away":2},"rng":{"seed":12345,"index":4},
         "ball":{"cords":{"X":27,"Y":13},"possession":"home","holderId":"h"},
         "toss-tickets":[{"side":"away","actionId":"core:press-intent","count":1}],
         "athletes":[
          {"id":"h","templateId":"t","skinID":"s","side":"home","role":"midfielder","roleIndex":0,"level":1,
           "cords":{"X":27,"Y":13},"lookAt":90,
           "skills":[{"id":"skill:x","level":2}],"trainables":{"accuracy":1,"power":2,"technique":3,"vision":4,"tactics":5,"strength":6,
           "instincts":7,"agility":8,"aggression":9,"acceleration":10},
           "buffs":[{"type":"boost-self","factor":0.3,"start-at":29,"ends-at":26}],
           "action-cooldowns":{"core:run":{"start-at":28,"ends-at":20}},"stamina":{"sprint":0.4}},
          {"id":"a","side":"away","role":"goalkeeper","cords":{"X":53,"Y":13},"lookAt":270,"trainables":{}}]}
        """;

    private readonly BoardData _board = JsonConvert.DeserializeObject<BoardData>(Json)!;

    private AthleteData Home => _board.GetAthlete("h")!;

    private AthleteData Away => _board.GetAthlete("a")!;

    [Fact]
    public void A_board_says_the_same_after_being_written_and_read()
    {
        var copy = _board.Clone();

        Assert.True(JToken.DeepEquals(JToken.FromObject(_board), JToken.FromObject(copy)));
        var trainables = copy.GetAthlete("h")!.Trainables;
        // The trainables all have different values, so two of them swapped on the way would show.
        Assert.Equal((10, 9, 8), (trainables.Acceleration, trainables.Aggression, trainables.Agility));
        // The buff runs from 29 to 26. At 28.5 the whole second is 28, which leaves 2 of 3
        // seconds: 0.3 * 2 / 3 = 0.2.
        Assert.Equal(0.2f, copy.GetAthlete("h")!.Buffs[0].GetBuffFactor(28.5f), 0.0001f);
        Assert.Equal(0.4f, copy.GetAthlete("h")!.StaminaStatus[AthleteStaminaType.Sprint]);
        Assert.Equal(30, copy.Time.SecondsLeft);
        Assert.NotSame(Home, copy.GetAthlete("h"));
    }

    /// <summary>
    /// Each case spoils one spot and expects the error to name it: an unknown side, a state in the
    /// wrong spelling and a missing rng.
    /// </summary>
    [Theory]
    [InlineData("\"side\":\"home\"", "\"side\":\"hone\"", "hone")]
    [InlineData("\"state\":\"KickOff\"", "\"state\":\"kick-off\"", "kick-off")]
    [InlineData("\"rng\":{\"seed\":12345,\"index\":4},", "", "rng")]
    public void A_broken_board_is_refused(string part, string replacement, string named)
    {
        // The part has to match the text of Json to the letter; otherwise nothing is replaced, the
        // board is read and the test fails for want of an exception.
        var broken = Json.Replace(part, replacement);
        Assert.Contains(named, Assert.ThrowsAny<JsonException>(() => JsonConvert.DeserializeObject<BoardData>(broken)).Message);
    }

    [Fact]
    public void A_board_without_tickets_may_say_so()
    {
        // The old array moves under a key the board does not know, which keeps the JSON well
        // formed while the tickets become null.
        var board = JsonConvert.DeserializeObject<BoardData>(Json.Replace("\"toss-tickets\":[", "\"toss-tickets\":null,\"others\":["))!;

        Assert.False(board.HasTossTicket(AthleteTeamSide.Away, "core:press-intent", out _));
    }

    [Fact]
    public void The_clock_starts_with_the_first_positive_reading()
    {
        // The reading 0 does not start the clock but already replaces the stored 30 seconds with
        // the full duration. The reading 5 starts it, so 15 means ten seconds played and 80 left.
        _board.UpdateTime(0);
        Assert.Equal(90, _board.Time.SecondsLeft);

        _board.UpdateTime(5);
        _board.UpdateTime(15);
        Assert.Equal(80, _board.Time.SecondsLeft);

        _board.UpdateTime(500);
        Assert.True(_board.IsTimeComplete());
    }

    [Fact]
    public void What_is_over_by_the_time_of_a_view_is_gone()
    {
        _board.UpdateTime(1);
        _board.UpdateEntities(new BoardTimeViewData(
            71.5f,
            [new AthleteViewData("h", new Vector2(3, 4), 45), new AthleteViewData("nobody", Vector2.One, 0)],
            new BallViewData(new Vector2(9, 9))));

        Assert.Equal((new Vector2(3, 4), 45, new Vector2(9, 9)), (Home.Cords, Home.LookAt, _board.Ball.Cords));
        Assert.Empty(Home.Buffs);
        Assert.False(Home.HasCooldown("core:run"));
    }

    /// <summary>
    /// The home side has the ball at first. LastPossession keeps the side that lost it, even after
    /// the ball has gone loose, whereas LastTouch names the side that had it last.
    /// </summary>
    [Fact]
    public void Losing_the_ball_to_the_other_side_is_remembered_for_the_restart()
    {
        _board.SetPossession(Away);
        _board.Ball.InTransition();
        _board.SetLooseBall();

        Assert.Equal((BallState.Loose, null, null), (_board.Ball.State, _board.Ball.HolderId, _board.Ball.Possession));
        Assert.Equal(AthleteTeamSide.Home, _board.Ball.LastPossession);
        Assert.Equal(AthleteTeamSide.Away, _board.Ball.LastTouch);
    }

    [Fact]
    public void Whoever_deflects_the_ball_has_touched_it_last()
    {
        _board.SetPossession(Away);
        _board.Ball.InTransition();
        // Deflect makes the ball loose and sets the last touch in one step, so the home side
        // replaces the away side that sent it off.
        _board.Ball.Deflect(AthleteTeamSide.Home);

        Assert.Equal((BallState.Loose, null, AthleteTeamSide.Home), (_board.Ball.State, _board.Ball.Possession, _board.Ball.LastTouch));
    }

    [Fact]
    public void A_ball_becomes_held_only_by_a_holder()
    {
        // Making the ball loose drops its holder; setting it to Held afterwards has no effect and
        // raises no error, because nobody is there to hold it.
        _board.Ball.State = BallState.Loose;
        _board.Ball.State = BallState.Held;

        Assert.Equal((BallState.Loose, null), (_board.Ball.State, _board.GetBallHolder()));
    }

    [Fact]
    public void Only_the_board_itself_declares_a_goal()
    {
        // The refused change leaves the state as it was. Goal sets state and score together, so a
        // goal cannot be declared without being counted: away goes from 2 to 3.
        Assert.Throws<ArgumentException>(() => _board.ChangeState(MatchState.Goal));
        Assert.Equal(MatchState.KickOff, _board.State);

        _board.Goal(AthleteTeamSide.Away);

        Assert.Equal((MatchState.Goal, 1, 3), (_board.State, _board.Score.Home, _board.Score.Away));
    }

    [Fact]
    public void A_ticket_is_used_up()
    {
        // Asking for a ticket also uses it: the one handed out already has its count lowered from
        // 1 to 0, and the second question finds none.
        Assert.True(_board.HasTossTicket(AthleteTeamSide.Away, "core:press-intent", out var ticket));
        Assert.Equal(0, ticket!.Count);
        Assert.False(_board.HasTossTicket(AthleteTeamSide.Away, "core:press-intent", out _));
    }

    [Fact]
    public void Who_joins_takes_the_place_of_who_left_last()
    {
        var athletes = Enumerable.Range(0, 5)
            .Select(i => new AthleteData($"{i}", "t", AthleteTeamSide.Home, AthleteRole.Striker, i, 1, new(), Vector2.Zero, 0))
            .ToList();
        athletes.ForEach(a => _board.TryAddAthlete(a.Id, a));

        // The order of removal matters: "3" leaves last, so "new" takes its place between "2" and
        // "4", while the gap left by "1" stays empty.
        _board.RemoveAthlete(athletes[1]);
        _board.RemoveAthlete(athletes[3]);
        _board.TryAddAthlete("new", new AthleteData("new", "t", AthleteTeamSide.Home, AthleteRole.Striker, 9, 1, new(), Vector2.Zero, 0));

        Assert.Equal(["h", "a", "0", "2", "new", "4"], _board.Athletes.Keys);
    }

    [Fact]
    public void The_only_board_has_56_by_27_tiles()
    {
        Assert.Equal("56x27", BoardSizes.Size56X27.ToSizeString());
        Assert.Equal(BoardSizes.Size56X27, new SizeData(56, 27).ToBoardSizes());
        Assert.Throws<ArgumentException>(() => new SizeData(56, 28).ToBoardSizes());
    }

    /// <summary>
    /// Both ends are cut to whole seconds, so 59.7 to 56.7 counts as 59 to 56. At 58 there are 2 of
    /// 3 seconds left: 0.3 * 2 / 3 = 0.2. Below 56 the factor is a neutral 1, and a buff that
    /// starts and ends in the same second gives its full factor without a division by zero.
    /// </summary>
    [Theory]
    [InlineData(59.7f, 56.7f, 59, 0.3f)]
    [InlineData(59.7f, 56.7f, 58, 0.2f)]
    [InlineData(59.7f, 56.7f, 56, 0)]
    [InlineData(59.7f, 56.7f, 55, 1)] // not covered any more
    [InlineData(10, 10, 10, 0.3f)]
    public void A_buff_fades_by_whole_seconds(float startAt, float endAt, float timeLeft, float expected) =>
        Assert.Equal(expected, new AthleteBuffData(AthleteBuffType.BoostSelf, 0.3f, startAt, endAt).GetBuffFactor(timeLeft), 0.0001f);
}
