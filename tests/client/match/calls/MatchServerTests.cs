using Client.Match.Calls;
using Client.Server.Payloads;
using Newtonsoft.Json.Linq;

namespace Tests.Client.Match.Calls;

public sealed class MatchServerTests
{
    [Theory]
    [InlineData(1, StartMatchResult.Fail)] // No error is a success, whatever its number.
    [InlineData(3002, StartMatchResult.NotEnoughEnergy)]
    [InlineData(4711, (StartMatchResult)4711)]
    [InlineData(-32602, (StartMatchResult)(-32602))]
    [InlineData(5_000_000_000, StartMatchResult.Fail)]
    public void The_servers_reason_passes_through(long code, StartMatchResult expected)
    {
        var transport = ScriptedTransport.For("initMatch", _ => Answer.Refusal(code));
        using var game = new TestClient(transport: transport);
        game.UntilStarted();

        Assert.Equal(expected, game.Complete(() => game.Module<IMatchServerModule>().InitMatch("bet")));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(403)]
    [InlineData(503)]
    [InlineData(507)]
    [InlineData(-32603)]
    public void What_a_server_in_trouble_has_not_heard_is_told_before_the_next_match(int trouble)
    {
        var answer = trouble switch
        {
            0 => Answer.NoConnection,
            507 or -32603 => Answer.Refusal(trouble),
            _ => Answer.ErrorPage(trouble),
        };
        var isInTrouble = true;
        var transport = ScriptedTransport.For("commitMatchEvents", _ => isInTrouble ? answer : Answer.Records("{}"));
        using var game = new TestClient(transport: transport);
        game.UntilStarted();
        var server = game.Module<IMatchServerModule>();

        Assert.False(game.Complete(() => server.SendEvent("m", new ScoreGoalEvent(0))));
        isInTrouble = false;
        transport.Calls.Clear();
        game.Complete(() => server.InitMatch("bet"));

        Assert.Equal(["commitMatchEvents", "initMatch"], transport.Calls);
        Assert.All(transport.Tries, sent => Assert.Equal(1, sent.Call.SelectToken("$..sequence")!.Value<int>()));
    }

    [Fact]
    public void Reports_carry_the_order_of_the_calls()
    {
        // The first one takes long, the second one fails.
        var transport = ScriptedTransport.For("commitMatchEvents", tries => tries switch
        {
            0 => Answer.Records("{}", seconds: 2f),
            1 => Answer.Refusal(9),
            _ => Answer.Records("{}"),
        });
        using var game = new TestClient(transport: transport);
        game.UntilStarted();
        var server = game.Module<IMatchServerModule>();

        Assert.Equal([true, false, true], game.Complete(() => Task.WhenAll(
            server.SendEvent("m", new KickEvent(0)), server.SendEvent("m", new ScoreGoalEvent(0)), server.FinishMatch("m"))));
        Assert.Equal([1, 2, 3], transport.Tries.Select(sent => sent.Call.SelectToken("$..sequence")!.Value<int>()));
    }

    [Fact]
    public void The_end_is_told_after_a_goal_that_needs_a_second_try()
    {
        var transport = ScriptedTransport.For("commitMatchEvents", tries => tries == 0 ? Answer.NoConnection : Answer.Records("{}"));
        using var game = new TestClient(transport: transport);
        game.UntilStarted();
        var server = game.Module<IMatchServerModule>();

        game.Complete(() => Task.WhenAll(server.SendEvent("m", new ScoreGoalEvent(0)), server.FinishMatch("m")));

        Assert.Equal([1, 1, 2], transport.Tries.Select(sent => sent.Call.SelectToken("$..sequence")!.Value<int>()));
    }
}
