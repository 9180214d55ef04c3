using Client.Features.Ballers.Unlock;
using Client.Features.Rewards;

namespace Tests.Client.Features.Ballers;

public sealed class UnlockTests
{
    /// <summary>Whoever waits for it holds the player's input meanwhile.</summary>
    [Fact]
    public void Everybody_who_comes_nearer_is_shown_and_whoever_waits_goes_on()
    {
        using var game = new TestClient().UntilStarted();
        game.Root.GetRecord<BallerUnlockData>().Widgets.Add(new(new(
        [
            Step(BallerUnlockEventType.Progressed, "baller:nobody", to: 5),
            Step(BallerUnlockEventType.Completed, "baller:lumi", to: 30),
            Step(BallerUnlockEventType.Progressed, "baller:lumi", to: 30),
            Step(BallerUnlockEventType.Created, "baller:mika", to: 5),
            Step(BallerUnlockEventType.Progressed, "baller:mika", to: 5),
            Step(BallerUnlockEventType.Leftovers, null, to: 9),
        ])));
        var unlocks = game.Module<IBallerUnlockModule>();
        Assert.True(unlocks.IsClaimQueued);

        var showing = Task.CompletedTask;
        game.Do(() => showing = unlocks.ShowProgression());
        game.Until(() => game.World.All<GBBallerUnlockClaim>().Any());
        Assert.True(unlocks.IsClaimQueued);
        game.Until(() => game.Press<GBBallerUnlockClaim>("closeButton"));
        game.Until(() => game.World.All<GBBallerUnlockProgression>().Any());
        game.Until(() => showing.IsCompletedSuccessfully);

        Assert.False(unlocks.IsClaimQueued);
        Assert.Empty(game.World.All<GBBallerUnlockProgression>());
    }

    private static BallerUnlockEvent Step(BallerUnlockEventType type, string? templateId, int to) =>
        new(type, templateId, new UnlockProgressTokens(From: 0, to, Target: 30));
}
