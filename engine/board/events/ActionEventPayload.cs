using Engine.Actions;
using Engine.Actions.Execute;
using Engine.Board.Configs;

namespace Engine.Board.Events;

/// <summary>What an action event is made from.</summary>
/// <param name="athlete">Who acts.</param>
/// <param name="action">What the athlete was asked to do.</param>
public sealed class ActionEventPayload(AthleteData athlete, AthleteAction action)
{
    private readonly BoardActionOutcomeType _outcomeType;

    public AthleteData Athlete { get; } = athlete;

    public string ActionId { get; } = action.ActionId;

    public AthleteActionType ActionType { get; } = action.Type;

    public Vector2 ActionTo { get; } = action.To;

    public List<AthleteGestureType> Gestures { get; } = action.Gestures;

    /// <summary>Where the athlete itself goes.</summary>
    public Vector2 MoveTo { get; init; } = action.To;

    public required float SecondsLeft { get; init; }

    /// <summary>Who loses has missed, unless the target was out of reach from the start.</summary>
    public required BoardActionOutcomeType OutcomeType
    {
        get => State == ChallengedEventState.Lost && _outcomeType != BoardActionOutcomeType.OutOfRange
            ? BoardActionOutcomeType.Missed
            : _outcomeType;
        init => _outcomeType = value;
    }

    /// <summary>None for what needed no draw.</summary>
    public OutcomeTossResult? Toss { get; init; }

    public List<TossData>? Tosses => Toss?.Tosses;

    public TossScorePayload? ScorePayload => Toss?.ScorePayload;

    public List<ActionBuffPayload> Buffs { get; init; } = [];

    public ChallengeActionType ChallengeType { get; init; }

    public ChallengedEventState State { get; init; }

    public string? RivalAthleteId { get; init; }

    /// <summary>In tiles, from whoever contests the ball with the athlete; -1 where nobody does.</summary>
    public float Distance { get; init; } = -1;
}
