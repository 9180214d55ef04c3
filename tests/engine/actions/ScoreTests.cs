/*
 * Checks how ActionExecutionManager.CalcScore turns an action's formula, an athlete's trainables
 * and a factor per template into a whole score. Each case builds its own board, athlete and
 * action, so no state passes from one case to the next. The expected numbers rest on Power 7 and
 * Vision 5.
 */
using System.Numerics;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;

namespace Tests.Engine.Actions;

public sealed class ScoreTests
{
    [Theory]
    [InlineData("power", 0.6f, 4)] // 4.2
    [InlineData("vision", 0.5f, 3)] // 2.5: halves go up
    [InlineData("vision + power", 0.5f, 9)] // 5 + 3.5: the factor weighs the last term only
    [InlineData("(Vision + POWER)", 0.5f, 6)]
    [InlineData("Max(power, vision) * 3 / 2", 1f, 11)] // 10.5: the functions and the division of reals
    [InlineData("power", 1000000f, 7000000)] // written as 1E+06
    [InlineData("power", 0.00001f, 0)] // written as 1E-05
    [InlineData("vision - power", 1f, 0)]
    public void Score_is_the_formula_times_the_factors(string formula, float factor, int expected)
    {
        var config = TestPitch.CreateConfig();
        var athlete = new AthleteData(
            "a1", "template", AthleteTeamSide.Home, AthleteRole.Striker, 0, 1, new AthleteTrainablesData(Power: 7, Vision: 5),
            new Vector2(20, 13), lookAt: 90);
        // The factor is keyed by the template id of the athlete who acts, which ties it to him.
        var action = new ChallengeInvokerActionData(
            ActionDataType.ChallengeInvoker, "core:pass", AthleteActionType.PassGroundedIntent, ChallengeActionType.InTransition, formula,
            [TestPitch.Level(BoardActionOutcomeType.Pass)], new() { [athlete.TemplateId] = factor }, "pass");
        var board = new TestMatch(config, athlete).Board;

        // The target is two tiles away, where the range has the factor 1, so the distance does not
        // change the score.
        var result = new ActionExecutionManager(config, new TossContext(board.Rng))
            .CalcScore(athlete, action, 1, config.ActionsRange.GetRange(ActionRangeType.Move), new Vector2(22, 13), board);

        Assert.Equal(expected, result.Value?.Score ?? 0);
        // A score that comes to 0, as 5 - 7 = -2 and 7 * 0.00001 do, is an OutOfRange error and
        // not a success.
        Assert.Equal(expected == 0 ? GPEErrorCode.OutOfRange : null, result.Error?.Code);
    }
}
