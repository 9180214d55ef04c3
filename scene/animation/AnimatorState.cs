namespace Scene.Animation;

/// <summary>A named state of an animator: how long it lasts, what moves in it and what it calls.</summary>
public sealed class AnimatorState
{
    /// <summary>Game code waits for states by this name; several states may share one.</summary>
    public required string Name { get; init; }

    /// <summary>Tells states of the same name apart.</summary>
    public required string Id { get; init; }

    public required float Length { get; init; }

    public bool Loops { get; init; }

    public string? Clip { get; init; }

    /// <summary>The name by which an athlete can bring a clip of their own for this state.</summary>
    public required string ClipName { get; init; }

    /// <summary>When the clip's moment of contact comes, counted from the start of the state.</summary>
    public float? ContactAt { get; init; }

    /// <summary>Whether the clip's pace follows the ground, so that feet do not slide.</summary>
    public bool FollowsGround { get; init; }

    /// <summary>How long at least the clip fades into a loop: a kick that is over for the rules swings on in the picture of the run.</summary>
    public float BlendOut { get; init; }

    /// <summary>The parameter that chooses among <see cref="Choices"/>.</summary>
    public string? ChoiceParameter { get; init; }

    public IReadOnlyList<AnimatorChoice> Choices { get; init; } = [];

    public IReadOnlyList<PropertyTrack> Tracks { get; init; } = [];

    public IReadOnlyList<TimedCall> Calls { get; init; } = [];
}

/// <summary>
/// The clip, and perhaps the length, for a value of the state's parameter, of which the nearest is taken, or for a flag, of which the first
/// counts that is set.
/// </summary>
public sealed record AnimatorChoice(float Value, string Clip, float? Length, float? ContactAt, string? Flag = null);

/// <summary>Moves one property of an object below the animator while its state runs.</summary>
public sealed record PropertyTrack(string Target, string Property, float Start, float Seconds, Ease Ease, float? From, float To);

/// <summary>An operation that a state calls at a moment of each pass, perhaps only with some of its choices.</summary>
public sealed record TimedCall(float At, string Operation, string Target, string Value, IReadOnlyList<float>? Choices = null);

public sealed record AnimatorTransition(
    string? From,
    string To,
    string? Trigger,
    string? Flag,
    bool FlagValue,
    bool AtEnd,
    float Blend)
{
    public string Name { get; } = $"{From ?? "Any"} -> {To}";
}
