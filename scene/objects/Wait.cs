namespace Scene.Objects;

/// <summary>What a routine yields: until when it rests.</summary>
public readonly struct Wait
{
    private Wait(WaitKind kind, float seconds = 0f, Func<bool>? condition = null, IEnumerator<Wait>? inner = null)
    {
        Kind = kind;
        Duration = seconds;
        Condition = condition;
        Inner = inner;
    }

    public static Wait NextStep => default;

    /// <summary>After cameras and everything else have moved in this step.</summary>
    public static Wait EndOfStep => new(WaitKind.EndOfStep);

    internal WaitKind Kind { get; }

    internal float Duration { get; }

    internal Func<bool>? Condition { get; }

    internal IEnumerator<Wait>? Inner { get; }

    /// <summary>Seconds of game time: slow motion makes it longer.</summary>
    public static Wait Seconds(float seconds) => new(WaitKind.Seconds, seconds);

    public static Wait RealSeconds(float seconds) => new(WaitKind.RealSeconds, seconds);

    /// <summary>Asked once a step.</summary>
    public static Wait Until(Func<bool> condition) => new(WaitKind.Until, condition: condition);

    /// <summary>Another routine, to its end.</summary>
    public static Wait For(IEnumerator<Wait> routine) => new(WaitKind.Routine, inner: routine);
}

internal enum WaitKind
{
    NextStep,
    EndOfStep,
    Seconds,
    RealSeconds,
    Until,
    Routine,
}
