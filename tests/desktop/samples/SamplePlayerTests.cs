using Sixaside.Samples;

namespace Tests.Desktop.Samples;

public sealed class SamplePlayerTests
{
    private static readonly DateTimeOffset Now = new(2026, 1, 1, 12, 0, 0, TimeSpan.Zero);

    /// <summary>Whoever changes prices or ranks may move them: what their names promise must stay.</summary>
    [Fact]
    public void Sample_players_are_what_they_are_called()
    {
        var (middle, rich, tired) = (Meet(SamplePlayer.MidSeason), Meet(SamplePlayer.Rich), Meet(SamplePlayer.OutOfEnergy));

        Assert.InRange(middle.Rank, 11, 13);
        Assert.InRange(middle.Athletes, 9, 14);
        Assert.Equal(["claimed", "completed", "in_progress", "locked"], middle.Drills);
        Assert.True(middle.Prizes > 0);
        Assert.Equal("in-prizes", middle.Tournament);

        Assert.Equal((60, 40), (rich.Rank, rich.Athletes));
        Assert.True(rich is { Gems: > 5000, Stars: > 2000, Energy: > 100 });

        Assert.InRange(tired.Energy, 0, 9);
        Assert.Equal(middle with { Energy = tired.Energy, Drills = tired.Drills }, tired);
        Assert.Equal(middle.Drills, tired.Drills);
    }

    private static Facts Meet(SamplePlayer sample)
    {
        var folder = Directory.CreateTempSubdirectory("sixaside-");
        try
        {
            sample.MoveInto(folder.FullName, Now);
            using var server = new LoneServer(folder.FullName, Now, seed: 1);
            var visitor = new ServerPlayer(server);
            visitor.SignIn();
            var tournament = visitor.Scene("lobby").Text("components.sideBar.tournamentIcon.status.type");
            var drills = visitor.Cards("dailyMissions").Select(card => card.Text("status")).Where(status => status.Length > 0).Distinct();
            var player = server.Player;
            return new Facts(
                player.Standing.Rank,
                player.Athletes.Count,
                player.Wallet.Energy,
                player.Wallet.Gems,
                player.Wallet.Stars,
                player.Prizes.Count,
                tournament,
                [.. drills.Order()]);
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private sealed record Facts(
        int Rank, int Athletes, int Energy, int Gems, int Stars, int Prizes, string Tournament, IReadOnlyList<string> Drills);
}
