using Engine.Actions;
using Engine.Driver;

namespace Bench.Rules;

/// <summary>Tells one match event by event: whoever tunes the data sees here what the bots were up to.</summary>
public sealed class StoryMeasure : IMeasure
{
    public string Name => "story";

    public string Description =>
        "one match in words (--seed N, --picture 5: the pitch every 5 s, --why Home-Striker-0: and how this athlete decides)";

    public object? Run(BenchOptions options)
    {
        var config = ShippedMatches.ReadConfig();
        var board = ShippedMatches.MakeBoard(config, ShippedMatches.ReadAthletes(), options.Seed, new Side(), new Side());
        var match = new HeadlessMatch(MatchControl.Use(config, board), config);
        var story = new MatchStory(options.Text("why"));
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

            story.Print(match.Story.Skip(told));
            told = match.Story.Count;
        }

        return null;
    }
}
