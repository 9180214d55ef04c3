/*
 * Holds the separate multipliers behind an athlete's score next to the score itself. Create reads
 * them from the athlete, the action's data and the board as they stand at the moment of the call.
 * Factors then puts them into one list, built anew at each read, while Score starts at 0 and is
 * written from outside this class.
 */
using Engine.Actions.Execute;
using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Actions;

/// <summary>The factors of the moment that decided an athlete's score for an action, and that score.</summary>
public sealed class TossScorePayload(
    float actionLevelFactor, float rangeFactor, float buffsFactor, float staminaFactor, float templateFactor,
    IReadOnlyList<float> specialActionFactors)
{
    public float ActionLevelFactor { get; } = actionLevelFactor;

    public float BuffsFactor { get; } = buffsFactor;

    public float RangeFactor { get; } = rangeFactor;

    public IReadOnlyList<float> SpecialActionFactors { get; } = specialActionFactors;

    public float StaminaFactor { get; } = staminaFactor;

    public float TemplateFactor { get; } = templateFactor;

    public int Score { get; set; }

    /// <summary>In the order of multiplication, which decides the last digit of the product.</summary>
    public List<float> Factors =>
        [ActionLevelFactor, RangeFactor, BuffsFactor, StaminaFactor, TemplateFactor, .. SpecialActionFactors];

    /// <summary>
    /// The constructor takes five floats in a row, so swapping two arguments still compiles and
    /// silently mislabels them. BuffsEvaluator keeps the buff factor between 0.05 and 3.
    /// </summary>
    public static TossScorePayload Create(
        ScoreEvaluator scoreEvaluator, ScoreChallengeActionData invokerAction, int actionLevel, ActionRangeData rangeFactors,
        AthleteData athlete, Vector2 actionTo, BoardData board) =>
        new(
            invokerAction.Level(actionLevel).Factor,
            rangeFactors.GetFactor(athlete.Cords, actionTo),
            BuffsEvaluator.Eval(athlete, board.Time.SecondsLeft),
            athlete.GetStaminaBuffsFactor(),
            invokerAction.TemplateFactor(athlete.TemplateId),
            scoreEvaluator.EvaluateSpecialFactors(athlete, invokerAction, actionLevel, actionTo, board));
}
