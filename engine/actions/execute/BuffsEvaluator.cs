using Engine.Board;

namespace Engine.Actions.Execute;

/// <summary>Turns the active buffs of an athlete into the one factor that its scores are multiplied by.</summary>
public static class BuffsEvaluator
{
    private const float MinFactor = 0.05f;
    private const float MaxFactor = 3;

    public static float Eval(AthleteData athlete, float timeLeft)
    {
        var sum = 0f;
        foreach (var buff in athlete.Buffs)
        {
            sum += buff.IsCompleted(timeLeft) ? 0 : buff.GetBuffFactor(timeLeft);
        }

        return MathF.Max(MinFactor, MathF.Min(sum + 1, MaxFactor));
    }

    public static AthleteBuffState GetBuffStateEvent(AthleteData athlete, float timeLeft) =>
        new(athlete.Id, Eval(athlete, timeLeft), EvalDuration(athlete, timeLeft));

    /// <summary>Seconds until the last buff is over. A buff that is over but not swept yet counts with a negative rest.</summary>
    public static float EvalDuration(AthleteData athlete, float timeLeft)
    {
        if (athlete.Buffs.Count == 0)
        {
            return 0;
        }

        var longest = float.MinValue;
        foreach (var buff in athlete.Buffs)
        {
            longest = MathF.Max(longest, timeLeft - buff.EndAt);
        }

        return longest;
    }
}
