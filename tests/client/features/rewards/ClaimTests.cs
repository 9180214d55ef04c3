using Client.Features.Lobby;
using Client.Features.Missions;
using Client.Features.Rewards;
using Client.Server;
using Client.Server.Payloads;
using Sixaside.Samples;

namespace Tests.Client.Features.Rewards;

public sealed class ClaimTests
{
    /// <summary>
    /// Somebody claims what a drill has brought, and at a moment of it the whole program ends, or the server alone. Each call that is
    /// answered, and each answer that is heard, is such a moment. Whoever then finds the drill unclaimed claims it again.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whatever_ends_in_the_middle_of_a_claim_the_prize_comes_once(bool isWholeProgram)
    {
        int prize;
        using (var calm = new TestClient(player: SamplePlayer.MidSeason).UntilStarted())
        {
            var before = Stars(calm);
            Claim(calm);
            prize = Stars(calm) - before;
        }

        Assert.True(prize > 0);
        var isOver = false;
        for (var moment = 1; !isOver; moment++)
        {
            using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
            var stars = Stars(game);
            isOver = Claim(game, moment);
            if (isWholeProgram)
            {
                game.Kill();
                using var next = new TestClient(game.DataFolder).UntilStarted();
                AssertClaimedOnce(next, stars, prize);
            }
            else
            {
                game.StopServer();
                game.Step(30);
                game.StartServer();
                AssertClaimedOnce(game, stars, prize);
            }

            Assert.True(!isOver || moment >= 4, $"A claim has more than {moment} moments.");
        }
    }

    private static void AssertClaimedOnce(TestClient game, int starsBefore, int prize)
    {
        if (Stars(game) == starsBefore)
        {
            Claim(game);
        }

        Assert.Equal(starsBefore + prize, Stars(game));
    }

    /// <returns>Whether the claim has ended before that many moments.</returns>
    private static bool Claim(TestClient game, int moments = int.MaxValue)
    {
        var missions = (MissionModule)game.Module<IMissionModule>();
        game.Run<OpenMissionsFlow>();
        var drill = game.World.All<MissionStatusWidget>().First(card => card.State == MissionState.Completed);
        var calls = new CallCount();
        game.Module<IServerModule>().ReceiveRequestsStatusUpdates(calls);
        var claim = Task.CompletedTask;
        game.Do(() => claim = missions.OnClaimMissionRewardsClicked(drill.LocalRewardId, drill));
        for (; !claim.IsCompleted && calls.Count < moments; game.Step())
        {
            game.Press<MissionRewardWidget>("closeButton");
        }

        return claim.IsCompleted;
    }

    private static int Stars(TestClient game)
    {
        var answer = game.Complete(
            () => game.Module<IServerModule>().Send(new ServerRequest(new GetScenePayloadData(LobbyData.JsonName))));
        return (int)answer.Data.Records![LobbyData.JsonName]!.SelectToken("components.topBar.balance.stars.amount")!;
    }
}
