/*
 * Prints the moments of a match as lines of text, each with the seconds left. Print asks Tell for
 * the words and skips what has none. Tell chooses by the type of the moment, and for the decisions
 * of one chosen athlete Explain adds the reasons.
 */
using Bench.Matches;
using Engine.Board;
using Engine.Board.Events;

namespace Bench.Rules;

/// <summary>Tells a match in words.</summary>
/// <param name="why">Whose decisions are explained step by step, such as "Home-Striker-0".</param>
public sealed class MatchStory(string? why)
{
    public void Print(IEnumerable<MatchMoment> moments)
    {
        foreach (var (secondsLeft, what) in moments)
        {
            if (Tell(what) is { } text)
            {
                Console.WriteLine($"{secondsLeft,5:0.0}  {text}");
            }
        }
    }

    /// <summary>
    /// The arms are tried from the top, so walking, running and sprinting are silenced before the
    /// general arm for actions would print them. Without a chosen athlete no name equals null, and
    /// no decision is told.
    /// </summary>
    private string? Tell(object what) => what switch
    {
        AthleteDecision decision => Name(decision.Athlete) == why ? Explain(decision) : null,
        GPEError refusal => $"refused: {refusal.Message}",
        AthleteActionEvent { ActionType: AthleteActionType.Walk or AthleteActionType.Run or AthleteActionType.Sprint } => null,
        CollisionEvent contact => $"    {Who(contact)} {contact.ActionType} {contact.OutcomeType}",
        IntentChallengeEvent intent =>
            $"{Who(intent)} {intent.From} {intent.ActionId} to {intent.ActionTo}: "
            + $"{intent.State} {intent.OutcomeType} ({intent.TossResult} of {intent.Score})",
        AthleteActionEvent action => $"{Who(action)} {action.ActionId} {action.OutcomeType}",
        BoardStateSideEvent state => $"=== {state.GetType().Name} {state.Side}",
        _ => null,
    };

    private static string Explain(AthleteDecision decision)
    {
        var (athlete, from, request, result) = decision;
        var who = $"{Name(athlete)} {from} {(request is null ? "decides" : $"is asked for '{request}'")}";
        // The steps are read only from a good result and the error only from a failed one.
        return result.Ok
            ? string.Join(
                $"{Environment.NewLine}           ",
                result.Value.Payload.Logs.Select(step => step.Msg).Prepend($"{who}: {result.Value.Id} to {result.Value.To}, because"))
            : $"{who}, and finds nothing: {result.Error.Message}";
    }

    /// <summary>
    /// Compared with the chosen athlete as a whole, so its form must stay "Home-Striker-0", case
    /// included.
    /// </summary>
    private static string Name(AthleteData athlete) => $"{athlete.Side}-{athlete.Role}-{athlete.RoleIndex}";

    private static string Who(AthleteBoardEvent e) => $"{e.AthleteSide} {e.AthleteRole} {e.AthleteRoleIndex}";
}
