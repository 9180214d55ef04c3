using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Missions;
using Scene.Input;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Features;

public sealed class MissionTests
{
    [Fact]
    public void A_drill_is_claimed_once_and_the_rooms_lead_to_each_other()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Complete(() => Open<OpenMissionsFlow>(game));
        game.Until(() => !game.World.All<GBLobbyRoot>().Any());
        var done = Cards(game, MissionState.Completed);
        var claimed = Cards(game, MissionState.Claimed).Length;
        Assert.Single(Cards(game, MissionState.InProgress));
        Assert.Single(game.World.All<SagaGroupedMissionsWidget>());

        Press(game, "claimRewardsButton");
        Press(game, "claimRewardsButton");
        game.Until(() => Cards(game, MissionState.Claimed).Length == claimed + 1);
        Assert.Equal(done.Length - 1, Cards(game, MissionState.Completed).Length);

        Press(game, "questsTab");
        game.Until(() => game.Module<IMissionModule>().IsQuestOpen);
        Press(game, "drillsTab");
        game.Until(() => game.Module<IMissionModule>().IsDrillzOpen);
        Press(game, "backToLobbyButton");
        game.Until(() => game.World.All<GBLobbyRoot>().Any() && !game.World.All<GBMissionLobbyRoot>().Any());
    }

    private static async Task<bool> Open<TFlow>(TestClient game)
        where TFlow : SequenceFlow
    {
        await game.Root.Factories.Get<IFlowFactory>().Create<TFlow>().ExecuteAsync();
        return true;
    }

    private static MissionStatusWidget[] Cards(TestClient game, MissionState state) =>
        [.. game.World.All<MissionStatusWidget>().Where(card => card.State == state)];

    private static void Press(TestClient game, string button) => game.Do(() =>
        game.World.All<Button>().First(found => found.Name == button && found.IsUsable).OnPointerClick(new PointerEvent(0)));
}
