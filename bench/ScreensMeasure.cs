using System.Diagnostics;
using System.Numerics;
using Client.Core;
using Client.Features.Lobby;
using Client.Start;
using Scene;
using Scene.Assets;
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

    private readonly Stage _stage = new(Vector2.Zero, new Vector2(1280f, 720f));

    public string Name => "screens";

    public string Description => "the longest step while large screens open, the first time and again ([SCREEN ...])";

    public object? Run(BenchOptions options)
    {
        if (!WindowedGame.IsCompiledAsUsual(Name, options))
        {
            return null;
        }

        using var window = new GameWindow(smoothEdges: false);
        var world = new World();
        world.Failures.Reported += failure => Console.Error.WriteLine($"{failure.Owner}: {failure.Exception.Message}");
        var frame = new Frame(world, AssetStore.Shared.Root);
        using var game = new FreshGame(world, SamplePlayer.MidSeason);
        while (!IsAtHome)
        {
            Picture(world, frame);
        }

        WarmUp.Start();
        Look(world, frame, PicturesToLook);
        var waits = new Dictionary<string, double[]>();
        foreach (var name in options.Words is { Count: > 0 } words ? words : Largest)
        {
            var screen = GameScreens.All.First(screen => screen.Name == name);
            waits[name] = [Open(), Open()];
            Console.WriteLine($"{name,-14}{waits[name][0],6:0} ms, then {waits[name][1]:0}");

            double Open()
            {
                var press = Stopwatch.StartNew();
                world.Invoke(() => screen.Open((GameClient)BaseClient.Instance!).Forget());
                var longest = Math.Max(press.Elapsed.TotalMilliseconds, Look(world, frame, PicturesToOpen));
                for (var left = MostPictures; left > 0 && !IsAtHome; left--)
                {
                    if (left % PicturesToOpen == 0)
                    {
                        world.Invoke(() => world.Input.TryPress("back"));
                    }

                    Picture(world, frame);
                }

                Look(world, frame, PicturesToOpen);
                return longest;
            }
        }

        return waits;
    }

    private static bool IsAtHome => BaseClient.Instance?.Modules.Get<ILobbyModule>().IsInLobby == true;

    private double Look(World world, Frame frame, int pictures) => Enumerable.Range(0, pictures).Max(_ => Picture(world, frame));

    /// <returns>How long its step took.</returns>
    private double Picture(World world, Frame frame)
    {
        var watch = Stopwatch.StartNew();
        world.Step();
        frame.Record();
        var step = watch.Elapsed.TotalMilliseconds;
        frame.Draw(_stage, part: 1f);
        return step;
    }
}
