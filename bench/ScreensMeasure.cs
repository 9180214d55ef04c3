using System.Diagnostics;
using Client.Core;
using Client.Start;
using Sixaside.Window;

namespace Bench;

/// <summary>Whether screens open without a pause that is felt, above all the first time, when much of their code has never run.</summary>
internal sealed class ScreensMeasure : IMeasure
{
    // How long players look at their first screen before they press something, and at each one until it stands still.
    private const int PicturesToLook = 180;
    private const int PicturesToOpen = 90;
    private const int MostPictures = 600;

    private static readonly string[] Largest = ["season-pass", "collection", "ranks", "shop", "drills"];

    public string Name => "screens";

    public string Description => "the longest step while large screens open, the first time and again ([SCREEN ...])";

    public object? Run(BenchOptions options)
    {
        if (!WindowedGame.IsCompiledAsUsual(Name, options))
        {
            return null;
        }

        using var game = new FreshGame(SamplePlayer.MidSeason, waitsForDisplay: true);
        while (!FreshGame.IsInLobby)
        {
            Picture(game);
        }

        WarmUp.Start();
        Look(game, PicturesToLook);
        var waits = new Dictionary<string, double[]>();
        foreach (var name in options.Words is { Count: > 0 } words ? words : Largest)
        {
            var screen = GameScreens.All.First(screen => screen.Name == name);
            waits[name] = [Open(), Open()];
            Console.WriteLine($"{name,-14}{waits[name][0],6:0} ms, then {waits[name][1]:0}");

            double Open()
            {
                var press = Stopwatch.StartNew();
                game.World.Invoke(() => screen.Open((GameClient)BaseClient.Instance!).Forget());
                var longest = Math.Max(press.Elapsed.TotalMilliseconds, Look(game, PicturesToOpen));
                for (var left = MostPictures; left > 0 && !FreshGame.IsInLobby; left--)
                {
                    if (left % PicturesToOpen == 0)
                    {
                        game.World.Invoke(() => game.World.Input.TryPress("back"));
                    }

                    Picture(game);
                }

                Look(game, PicturesToOpen);
                return longest;
            }
        }

        return waits;
    }

    private static double Look(FreshGame game, int pictures) => Enumerable.Range(0, pictures).Max(_ => Picture(game));

    /// <returns>How long its step took.</returns>
    private static double Picture(FreshGame game)
    {
        var watch = Stopwatch.StartNew();
        game.Step();
        var step = watch.Elapsed.TotalMilliseconds;
        game.Draw();
        return step;
    }
}
