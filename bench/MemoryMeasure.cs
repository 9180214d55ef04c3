using System.Diagnostics;
using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Start;
using Sixaside.Window;

namespace Bench;

/// <summary>How much memory an evening takes: match after match, with a look into the rooms between them.</summary>
internal sealed class MemoryMeasure : IMeasure
{
    private const int MatchesEachLine = 5;

    // A step takes little time and a picture much. So many show all that there is to paint.
    private const int StepsEachPicture = 10;

    private static readonly TimeSpan Look = TimeSpan.FromSeconds(1.5);
    private static readonly GameScreen[] Rooms =
        [.. GameScreens.All.Where(screen => screen.Name is "collection" or "upgrades" or "shop" or "season-pass" or "ranks" or "drills")];

    public string Name => "memory";

    public string Description => "the memory that an evening takes, with rooms between its matches (--count 20)";

    public object? Run(BenchOptions options)
    {
        using var game = new FreshGame(SamplePlayer.Rich);
        WarmUp.Start();
        Pass(() => FreshGame.IsInLobby);
        var memory = new List<double> { Tell(0) };
        for (var match = 1; match <= options.Count(20); match++)
        {
            var round = Task.CompletedTask;
            game.World.Invoke(() => round = PlayRound((GameClient)BaseClient.Instance!));
            Pass(() => round.IsCompleted);
            if (round.Exception is { } failure)
            {
                throw failure;
            }

            if (match % MatchesEachLine == 0)
            {
                memory.Add(Tell(match));
            }
        }

        return memory;

        void Pass(Func<bool> condition)
        {
            while (!condition())
            {
                game.Step();
                if (game.World.Clock.Step % StepsEachPicture == 0)
                {
                    game.Draw();
                }
            }
        }
    }

    private static async Task PlayRound(GameClient client)
    {
        foreach (var room in Rooms)
        {
            await room.Open(client);
            do
            {
                await Task.Delay(Look, client.Time);
                client.World.Input.TryPress("back");
            }
            while (!client.Modules.Get<ILobbyModule>().IsInLobby);
        }

        await HeadlessGame.StartMatch(client, playsItself: true);
        await TaskUtils.WaitUntil(() => client.Controllers.Get<IMatchStateProvider>().IsInState(MatchState.MatchCompleted), client.Time);
        await HeadlessGame.ReturnToLobby(client);
    }

    private static double Tell(int matches)
    {
        var (whole, objects) = (Process.GetCurrentProcess().WorkingSet64, GC.GetGCMemoryInfo().TotalCommittedBytes);
        Console.WriteLine($"{matches,3} matches: {whole >> 20} MB, {objects >> 20} of them for objects");
        return whole >> 20;
    }
}
