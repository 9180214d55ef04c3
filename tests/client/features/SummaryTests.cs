using Client.Features.Summary;

namespace Tests.Client.Features;

public sealed class SummaryTests
{
    [Fact]
    public void A_summary_that_is_not_ready_is_asked_for_again()
    {
        const int notReady = 3000;
        const string ready = """
            { "matchSummary": { "widgets": [{ "asset": "rank_progression",
              "payload": { "prev": { "rank": 1, "points": 2 }, "current": { "rank": 1, "points": 8, "rankUpPoints": 30 } } }] } }
            """;
        var transport = new ScriptedTransport((call, tries) => (string?)call["method"] switch
        {
            "commitMatchEvents" => Answer.Records("{}"),
            "getMatchSummary2" => tries < 3 ? Answer.Refusal(notReady) : Answer.Records(ready),
            _ => null,
        });
        using var game = new TestClient(transport: transport).UntilStarted();
        var summary = game.Module<IMatchSummaryModule>();

        game.Do(() => _ = summary.PrepareMatchSummary());
        game.Until(() => summary.LastProgress != null);

        Assert.Equal(new RankProgress(Rank: 2, Points: 8, Goal: 30, Before: 2), summary.LastProgress);
        Assert.Equal(3, transport.Calls.Count(method => method == "getMatchSummary2"));
    }
}
