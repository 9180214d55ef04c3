using Engine.Actions;
using Engine.Board;
using Engine.Board.Events;
using Engine.Driver;

namespace Bench.Rules;

/// <summary>Tells one match event by event: whoever tunes the data sees here what the bots were up to.</summary>
public sealed class StoryMeasure : IMeasure
{
    public string Name => "story";

    public string Description => "one match in words (--seed N, --picture 5: the pitch every 5 s)";

    public object? Run(BenchOptions options)
    {
        var config = ShippedMatches.ReadConfig();
        var board = ShippedMatches.MakeBoard(config, ShippedMatches.ReadAthletes(), options.Seed, new Side(), new Side());
        var match = new HeadlessMatch(MatchControl.Use(config, board), config);
        var told = 0;
        var interval = options.Number("picture", int.MaxValue);
        var picture = board.Time.SecondsLeft;
        while (board.Time.SecondsLeft > 0)
        {
            match.Step();
            if (board.Time.SecondsLeft <= picture)
            {
                picture -= interval;
                Console.WriteLine($"{board.Time.SecondsLeft,5:0.0}");
                TextMap.Match(config, match).Print();
            }

            for (; told < match.Events.Count; told++)
            {
                if (Tell(match.Events[told]) is { } line)
                {
                    Console.WriteLine($"{board.Time.SecondsLeft,5:0.0}  {line}");
                }
            }
        }

        return null;
    }

    private static string? Tell(BoardEvent boardEvent) => boardEvent switch
    {
        AthleteActionEvent { ActionType: AthleteActionType.Walk or AthleteActionType.Run or AthleteActionType.Sprint } => null,
        CollisionEvent contact => $"    {Who(contact)} {contact.ActionType} {contact.OutcomeType}",
        IntentChallengeEvent intent =>
            $"{Who(intent)} {intent.From} {intent.ActionId} to {intent.ActionTo}: "
            + $"{intent.State} {intent.OutcomeType} ({intent.TossResult} of {intent.Score})",
        AthleteActionEvent action => $"{Who(action)} {action.ActionId} {action.OutcomeType}",
        BoardStateSideEvent state => $"=== {state.GetType().Name} {state.Side}",
        _ => null,
    };

    private static string Who(AthleteBoardEvent e) => $"{e.AthleteSide} {e.AthleteRole} {e.AthleteRoleIndex}";
}
