using Scene.Input;
using Sixaside.Samples;

namespace Tests.Client.Screens;

/// <summary>Somebody who presses Enter once a second, wherever it leads.</summary>
public sealed class CalmHandTests
{
    [Theory]
    [InlineData("baller")]
    [InlineData("baller-skill")]
    [InlineData("collection")]
    [InlineData("line-up")]
    public void Pressing_on_costs_nothing_and_changes_nothing(string screen)
    {
        using var game = new TestClient(player: SamplePlayer.Rich).UntilStarted();
        game.Complete(() => GameScreens.All.Single(known => known.Name == screen).Open(game.Root));
        game.Player.Tap(Key.Shift);
        game.Step(60);
        game.Way.Heard.Clear();

        for (var presses = 0; presses < 6; presses++)
        {
            game.Player.Tap(Key.Enter);
            game.Step(60);
        }

        Assert.All(game.Way.Heard.Select(call => (string)call["method"]!), method => Assert.StartsWith("get", method, StringComparison.Ordinal));
    }
}
