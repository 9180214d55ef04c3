using System.Globalization;
using Engine.Board;
using Engine.Board.Configs;
using NCalc;

namespace Engine.Actions;

/// <summary>Evaluates the score formulas of the catalogue over an athlete's attributes.</summary>
public sealed class ScoreEvaluator(ConfigSuite config)
{
    private const float MinSpecialFactor = 0.01f;
    private const string FactorSeparator = " * ";
    private const string FactorVariable = "factor product";

    private readonly ExpressionContext _context = new(new Dictionary<string, object?>(StringComparer.OrdinalIgnoreCase));
    private readonly Dictionary<string, Expression> _factorExpressions = [];

    public double Evaluate(string formula, AthleteTrainablesData trainables)
    {
        var variables = _context.Parameters;
        variables["accuracy"] = (double)trainables.Accuracy;
        variables["power"] = (double)trainables.Power;
        variables["technique"] = (double)trainables.Technique;
        variables["vision"] = (double)trainables.Vision;
        variables["tactics"] = (double)trainables.Tactics;
        variables["strength"] = (double)trainables.Strength;
        variables["instincts"] = (double)trainables.Instincts;
        variables["agility"] = (double)trainables.Agility;
        variables["aggression"] = (double)trainables.Aggression;
        variables["acceleration"] = (double)trainables.Acceleration;

        return Convert.ToDouble(GetExpression(formula).Evaluate(), CultureInfo.InvariantCulture);
    }

    /// <summary>A factor for each special factor of the level, never 0: a bad position must not make an action impossible.</summary>
    public IReadOnlyList<float> EvaluateSpecialFactors(
        AthleteData athlete, ScoreChallengeActionData invokerAction, int actionLevel, Vector2 actionTo, BoardData board)
    {
        var specialFactors = invokerAction.Level(actionLevel).SpecialFactors;
        if (specialFactors.Count == 0)
        {
            return [];
        }

        var factors = new float[specialFactors.Count];
        for (var i = 0; i < factors.Length; i++)
        {
            factors[i] = MathF.Max(
                MinSpecialFactor, GetActionSubjectFactor(athlete, specialFactors[i].RangeType, invokerAction, actionTo, board));
        }

        return factors;
    }

    /// <summary>How well the acting athlete stands in the view of the athlete that it acts on. 1 when it acts on none.</summary>
    public float GetActionSubjectFactor(
        AthleteData athlete, ActionRangeType rangeType, AthleteActionData invokerAction, Vector2 actionTo, BoardData board)
    {
        var subjectCords = invokerAction.ExecuteType is AthleteActionType.PressIntent or AthleteActionType.TackleIntent
            ? board.GetBallHolder()?.Cords
            : actionTo;

        return subjectCords is { } cords && board.GetAthleteAt(cords, out var subject)
            ? config.ActionsRange.GetRange(rangeType).Rotate(subject.LookAt).GetFactor(subject.Cords, athlete.Cords)
            : 1;
    }

    // Every score brings its own factors as the last number of the text. That number becomes a variable,
    // so that a formula is parsed once in a match and not once a score.
    private Expression GetExpression(string formula)
    {
        var end = formula.LastIndexOf(FactorSeparator, StringComparison.Ordinal);
        if (end < 0
            || !double.TryParse(formula.AsSpan(end + FactorSeparator.Length), CultureInfo.InvariantCulture, out var factor)
            || !double.IsFinite(factor))
        {
            return Parse(formula);
        }

        _context.Parameters[FactorVariable] = factor;
        var lookup = _factorExpressions.GetAlternateLookup<ReadOnlySpan<char>>();
        if (!lookup.TryGetValue(formula.AsSpan(0, end), out var expression))
        {
            expression = Parse($"{formula[..end]}{FactorSeparator}[{FactorVariable}]");
            _factorExpressions[formula[..end]] = expression;
        }

        return expression;
    }

    private Expression Parse(string formula) =>
        new(
            formula, ExpressionOptions.IgnoreCaseAtBuiltInFunctions | ExpressionOptions.OverflowProtection, _context,
            CultureInfo.InvariantCulture);
}
