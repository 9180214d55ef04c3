using Bench.Rules;
using Client.Core.Controllers;

namespace Bench.Matches;

/// <summary>Tells one match event by event: whoever tunes the data sees here what the bots were up to.</summary>
public sealed class StoryMeasure : IMeasure
{
    public string Name => "story";

    public string Description =>
        "one match in words (--seed N, --picture 5: the pitch every 5 s, --why Home-Striker-0: and how this athlete decides)";

    public object? Run(BenchOptions options)
    {
        using var match = new ClientMatch(new MatchTerms(options.Seed), isPlayedByUser: false);
        var board = match.Engine.Board;
        var story = new MatchStory(options.Text("why"));
        var told = 0;
        var interval = options.Number("picture", int.MaxValue);
        var picture = board.Time.SecondsLeft;
        while (match.IsIn(MatchState.MatchStart))
        {
            match.Game.World.Step();
            if (board.Time.SecondsLeft <= picture)
            {
                picture -= interval;
                Console.WriteLine($"{board.Time.SecondsLeft,5:0.0}");
                TextMap.Match(board).Print();
            }

            story.Print(match.Engine.Story.Skip(told));
            told = match.Engine.Story.Count;
        }

        return null;
    }
}
