using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>What the draws of one action gave.</summary>
public sealed class OutcomeTossResult(List<TossData> tosses, BoardActionOutcomeType outcome)
{
    /// <summary>In draw order. Empty when the action had a single outcome and no score.</summary>
    public List<TossData> Tosses { get; } = tosses;

    public BoardActionOutcomeType Outcome { get; } = outcome;

    public TossScorePayload? ScorePayload { get; set; }

    public int TossResult => Tosses.Find(toss => toss.TossType == TossType.ScoreToss)?.Toss ?? 0;
}
