using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Server.Session;
using Newtonsoft.Json.Linq;
using Scene.Layout;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client;

/// <summary>A server whose first answer to a call has everything in it that the client expects, and nothing of the right type.</summary>
public sealed class NonsenseTests
{
    [Theory]
    [InlineData("getAthletesCatalog")]
    [InlineData("getAthletesByPid2")]
    [InlineData("getGpeSettings")]
    [InlineData("initMatch")]
    public void The_player_gets_into_a_match_all_the_same(string method)
    {
        using var game = new TestClient();
        Lie(game, method);
        game.UntilStarted();

        Play(game);
    }

    [Fact]
    public void A_first_start_that_hears_of_no_lobby_says_that_it_is_for_later()
    {
        using var game = new TestClient();
        Lie(game, "getScene");
        var hasLeft = false;
        game.Host.QuitRequested += () => hasLeft = true;

        game.Until(() => game.Press<GBReloadModule>());

        Assert.True(hasLeft);
        game.ExpectAll();
    }

    [Fact]
    public void A_match_that_cannot_be_taken_up_again_is_followed_by_a_new_one()
    {
        using var first = new TestClient();
        first.UntilStarted();
        first.StartMatch(playsItself: true);
        first.Kill();

        using var second = new TestClient(first.DataFolder);
        Lie(second, "getActiveMatch3");
        second.UntilStarted();

        Play(second);
    }

    /// <summary>Half made, it would lie below the one that is there, and come to light when the player goes somewhere else.</summary>
    [Theory]
    [InlineData("line-up", "position", "LineUpUIRoot")]
    [InlineData("season-pass", "details", "SeasonPassRoot")]
    [InlineData("upgrades", "payload", "BallersUpgradesRoot")]
    [InlineData("baller", "attributes", "OwnedBallerScreen")]
    public void A_screen_does_not_come_when_too_little_is_known_for_it(string screen, string missing, string view)
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Way.Spoil = (_, answer) => answer.Replace($"\"{missing}\"", "\"nothing\"", StringComparison.Ordinal);

        game.Complete(() => GameScreens.All.Single(known => known.Name == screen).Open(game.Root));

        Assert.DoesNotContain(game.World.All<Canvas>(), canvas => canvas.Name == view);
        Assert.Contains(game.World.All<Button>(), button => button.IsUsable);
        game.ExpectAll();
    }

    /// <summary>Presses play, and once more if that leads back to the button.</summary>
    private static void Play(TestClient game)
    {
        var state = game.Root.Controllers.Get<IMatchStateProvider>();
        for (var tries = 0; tries < 2 && !state.IsInState(MatchState.MatchStart); tries++)
        {
            game.Until(() => game.World.All<GBLobbyRoot>().Count == 1);
            game.PressPlay();
        }

        Assert.True(state.IsInState(MatchState.MatchStart));
        game.ExpectAll();
    }

    private static void Lie(TestClient game, string method)
    {
        var hasLied = false;
        game.Way.Spoil = (asked, answer) =>
        {
            var isLie = asked == method && !hasLied;
            hasLied |= isLie;
            return isLie ? Twist(JObject.Parse(answer)) : answer;
        };
    }

    private static string Twist(JObject answer)
    {
        var records = answer["result"]!.Children<JProperty>();
        foreach (var member in records.SelectMany(record => record.Value.Children<JProperty>()).ToArray())
        {
            member.Value = member.Value.Type == JTokenType.String ? new JArray(1) : "nonsense";
        }

        return answer.ToString();
    }
}
