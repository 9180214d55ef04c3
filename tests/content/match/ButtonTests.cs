using System.Numerics;
using Bench.Matches;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Board.Geometry;
using Engine.Bots;
using Sixaside.Samples;
using PlayState = Client.Core.Controllers.MatchState;

namespace Tests.Content.Match;

/// <summary>Presses the buttons in the middle of matches, in all eight directions of the keys.</summary>
public sealed class ButtonTests
{
    private static readonly ConfigSuite Config = ShippedMatches.ReadConfig();
    private static readonly Vector2[] Directions = [.. Enumerable.Range(0, 8).Select(i => Vector2Extensions.LookAtWorldAngle(i * 45))];

    /// <summary>Somebody has the ball in each of them.</summary>
    private static readonly Lazy<List<BoardData>> Moments = new(Play);

    [Theory]
    [InlineData("core:pass-grounded-intent", 0.1f, 85)] // a direction may hold nobody: then the pass goes elsewhere
    [InlineData("core:pass-grounded-intent", 0.4f, 85)]
    [InlineData("core:pass-lofted-intent", 0.1f, 85)]
    [InlineData("core:tap-shot", 0.1f, 0)] // always at the goal
    [InlineData("core:tap-shot", 0.4f, 0)]
    [InlineData("core:run", 0.1f, 97)]
    [InlineData("core:sprint", 0.1f, 97)]
    public void The_holder_answers_every_press(string button, float seconds, int leastShareTowardsThere)
    {
        var isMove = button is "core:run" or "core:sprint";
        var answers = Ask((_, holder) => [holder], (athlete, direction) =>
            new PickActionPayload(button, isMove ? athlete.Cords + (direction * 4) : direction, seconds));

        Assert.All(answers, answer => Assert.True(answer.Action.Ok, answer.Action.Error?.Message));
        Assert.InRange(100 * answers.Count(answer => answer.IsTowardsThere) / answers.Count, leastShareTowardsThere, 100);
    }

    [Theory]
    [InlineData("core:tackle-intent")]
    [InlineData("core:slide-tackle-intent")]
    public void Defenders_tackle_from_wherever_they_stand(string button)
    {
        var answers = Ask(
            (board, holder) => board.GetOpponents(holder.Id).Where(opponent => !opponent.IsGoalie),
            (_, direction) => new PickActionPayload(button, direction, 0.1f));

        Assert.All(answers, answer => Assert.True(answer.Action.Ok, answer.Action.Error?.Message));
    }

    [Theory]
    [InlineData("core:tackle-intent", 1, AthleteActionType.TackleIntent)]
    [InlineData("core:tackle-intent", 5, AthleteActionType.TackleOutOfRange)]
    [InlineData("core:slide-tackle-intent", 1, AthleteActionType.SlideTackleIntent)]
    [InlineData("core:slide-tackle-intent", 3, AthleteActionType.SlideTackleIntent)]
    [InlineData("core:slide-tackle-intent", 6, AthleteActionType.SlideTackleOutOfRange)]
    public void A_tackle_reaches_as_far_wherever_the_opponent_looks(string button, int distance, AthleteActionType expected)
    {
        var (control, own, opponent) = Face(column: 28, distance);
        for (var look = 0; look < 360; look += 25)
        {
            opponent.LookAt = look;
            Assert.Equal(expected, Ask(control, own, opponent, new PickActionPayload(button, Vector2.UnitX, tapSeconds: -1f)).Type);
        }
    }

    [Theory]
    [InlineData("skill:thunder", 46, 5, true)]
    [InlineData("skill:thunder", 28, 5, false)] // the goal is far
    [InlineData("skill:afterburner", 28, 3, true)]
    [InlineData("skill:afterburner", 28, 8, false)]
    [InlineData("skill:afterburner", 28, -1, true)] // somebody is at his heels
    [InlineData("skill:afterburner", 28, -3, false)]
    [InlineData("skill:laser", 46, 1, true)]
    [InlineData("skill:clean-steal", 28, 1, true)]
    [InlineData("skill:clean-steal", 28, 5, false)]
    [InlineData("skill:steamroller", 28, 2, true)]
    public void A_skill_tells_whoever_runs_when_it_comes_into_range(string skill, int column, int distance, bool isInRange)
    {
        var (control, own, opponent) = Face(column, distance);
        own.Skills.Add(new AthleteSkillData(skill, Level: 1));
        var isTackle = Config.Actions.GetAction(skill) is ChallengeAttemptActionData;
        foreach (var button in new[] { "core:run", "core:sprint" })
        {
            var payload = new PickActionPayload(button, own.Cords + (4 * Vector2.UnitX), tapSeconds: 0.1f);
            var run = Ask(control, own, holder: isTackle ? opponent : own, payload);

            var hints = run.Events.OfType<InRangeEvent>().SelectMany(hint => hint.ActionIds).ToList();
            Assert.Equal(isInRange ? [skill] : [], hints.Where(id => !id.StartsWith("core:", StringComparison.Ordinal)));
            Assert.Equal(!isTackle, hints.Contains("core:pass-grounded-intent"));
        }
    }

    /// <summary>Wherever he runs, somebody three steps ahead is in his way, and somebody three steps behind is not.</summary>
    [Fact]
    public void Who_is_ahead_depends_on_where_he_runs()
    {
        foreach (var way in new[] { Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY })
        {
            foreach (var steps in new[] { 3, -3 })
            {
                var (control, own, opponent) = Face(column: 28, distance: 1);
                own.Skills.Add(new AthleteSkillData("skill:afterburner", Level: 1));
                opponent.Cords = own.Cords + (steps * way);
                var run = Ask(control, own, holder: own, new PickActionPayload("core:run", own.Cords + (4 * way), tapSeconds: 0.1f));

                Assert.Equal(steps > 0, run.Events.OfType<InRangeEvent>().Any(hint => hint.ActionIds.Contains("skill:afterburner")));
            }
        }
    }

    [Theory]
    [InlineData("core:tackle-intent", "skill:clean-steal")]
    [InlineData("core:slide-tackle-intent", "skill:steamroller")]
    public void A_skill_is_spent_by_its_own_button_alone(string plain, string skill)
    {
        foreach (var button in new[] { plain, skill })
        {
            var (control, own, opponent) = Face(column: 28, distance: 1);
            own.Skills.Add(new AthleteSkillData(skill, Level: 3));
            var action = Ask(control, own, opponent, new PickActionPayload(button, Vector2.UnitX, tapSeconds: -1f));

            Assert.Equal((button, button == skill ? 3 : 1), (action.ActionId, action.Level));
        }
    }

    /// <summary>One of each side in the middle of the pitch, and everybody else far away.</summary>
    private static (MatchControl Control, AthleteData Own, AthleteData Opponent) Face(int column, int distance)
    {
        var board = ShippedMatches.MakeBoard(Config, ShippedMatches.ReadAthletes(), seed: 4, new Side(), new Side());
        foreach (var athlete in board.Athletes.Values)
        {
            athlete.Cords = new Vector2(athlete.Side == AthleteTeamSide.Home ? 5 : 52, 2);
        }

        var own = board.Athletes.Values.First(athlete => athlete is { Side: AthleteTeamSide.Home, Role: AthleteRole.Striker });
        var opponent = board.Athletes.Values.First(athlete => athlete is { Side: AthleteTeamSide.Away, Role: AthleteRole.Defender });
        (own.Cords, opponent.Cords) = (new Vector2(column, 13), new Vector2(column + distance, 13));
        return (MatchControl.Use(Config, board), own, opponent);
    }

    private static AthleteAction Ask(MatchControl control, AthleteData own, AthleteData holder, PickActionPayload payload)
    {
        var board = control.Board;
        (board.Ball.HolderId, board.Ball.Possession, board.Ball.Cords) = (holder.Id, holder.Side, holder.Cords);
        var time = new BoardTimeViewData(board.Time.StartedAt, [], new BallViewData(holder.Cords));
        return control.PickActionBehavior(own.Id, time, payload).Value!;
    }

    private static List<(GPEResult<AthleteAction> Action, bool IsTowardsThere)> Ask(
        Func<BoardData, AthleteData, IEnumerable<AthleteData>> athletes, Func<AthleteData, Vector2, PickActionPayload> press)
    {
        var answers = new List<(GPEResult<AthleteAction>, bool)>();
        foreach (var moment in Moments.Value)
        {
            var board = moment.Clone();
            var control = MatchControl.Use(Config, board);
            var view = new BoardTimeViewData(board.Time.StartedAt, [], new BallViewData(board.Ball.Cords));
            foreach (var athlete in athletes(board, board.GetBallHolder()!))
            {
                foreach (var direction in Directions)
                {
                    var action = control.PickActionBehavior(athlete.Id, view, press(athlete, direction));
                    answers.Add((action, action.Ok && Vector2.Dot(action.Value.To - athlete.Cords, direction) > -0.1f));
                }
            }
        }

        Assert.NotEmpty(answers);
        return answers;
    }

    private static List<BoardData> Play()
    {
        const int StepsBetween = 150;

        using var match = new ClientMatch(new MatchTerms(Seed: 4), isPlayedByUser: false);
        var moments = new List<BoardData>();
        for (var step = 1; !match.IsIn(PlayState.MatchEnd); step++)
        {
            match.Game.World.Step();
            if (step % StepsBetween == 0 && match.Engine.Board is { State: MatchState.GameOn } board && board.GetBallHolder() is not null)
            {
                moments.Add(board.Clone());
            }
        }

        return moments;
    }
}
