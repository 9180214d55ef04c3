using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Driver;
using Newtonsoft.Json;
using Sixaside.Samples;
using Tests.Server;

namespace Tests.Engine;

public class WholeMatchTests
{
    /// <summary>A bug report is a board and what the player did: it must lead to the same match on every machine.</summary>
    [Fact]
    public async Task A_match_of_the_local_server_is_played_to_its_end_and_once_more_from_its_seed()
    {
        await using var server = await TestServer.Start();
        var player = await server.SignIn();
        var settings = (await player.Get("getGpeSettings", new { }))["gpeSettings"]!.ToJsonString();
        var config = ShippedMatches.ReadConfig(settings);
        var board = (await player.StartMatch()).ToJsonString();

        var match = Play(config, board);

        Assert.Empty(match.Figures.Failures);
        Assert.Empty(match.Figures.FailedDecisions);
        Assert.NotEmpty(match.Story.Events());
        Assert.Equal(match.Story.Events().Select(Describe), Play(config, board).Story.Events().Select(Describe));
    }

    private static HeadlessMatch Play(ConfigSuite config, string board)
    {
        var match = new HeadlessMatch(MatchControl.Use(config, JsonConvert.DeserializeObject<BoardData>(board)!), config);
        match.Play();

        return match;
    }

    // Without the time of day, which begins the text of an event.
    private static string Describe(BoardEvent boardEvent) =>
        $"{boardEvent.ToString()!.Split(' ', 2)[^1]} {(boardEvent as AthleteActionEvent)?.TossResult}";
}
