using System.Numerics;
using Engine.Board;
using Engine.Board.Events;

namespace Bench.Matches;

/// <summary>Something that went through the engine's door.</summary>
/// <param name="SecondsLeft">On the match clock.</param>
/// <param name="What">A board event, an <see cref="AthleteDecision"/>, or the <see cref="GPEError"/> of a call that was refused.</param>
public sealed record MatchMoment(float SecondsLeft, object What);

/// <param name="Athlete">Who decided.</param>
/// <param name="From">Where it stood then.</param>
/// <param name="Request">The action that the user asked for, or only wanted to aim; null when the athlete decided by itself.</param>
/// <param name="Result">What it wants to do, and in the payload why.</param>
public sealed record AthleteDecision(AthleteData Athlete, Vector2 From, string? Request, GPEResult<AthleteAction> Result);

public static class MatchMomentExtensions
{
    /// <summary>What the engine has reported, without decisions and refusals.</summary>
    public static IEnumerable<BoardEvent> Events(this IEnumerable<MatchMoment> story) =>
        story.Select(moment => moment.What).OfType<BoardEvent>();
}
