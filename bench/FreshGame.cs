using System.Numerics;
using Client.Core;
using Client.Features.Lobby;
using Client.Platform;
using Scene;
using Scene.Assets;
using Sixaside;
using Sixaside.Window;

namespace Bench;

/// <summary>The game of somebody who knows how to play, in a window in which it is measured. It leaves nothing behind.</summary>
internal sealed class FreshGame : IDisposable
{
    private readonly Stage _stage = new(Vector2.Zero, new Vector2(1280f, 720f));
    private readonly string _folder = Directory.CreateTempSubdirectory("sixaside-bench-").FullName;
    private readonly GameWindow _window;
    private readonly Frame _frame;
    private readonly LocalGame _game;

    /// <param name="player">Who plays; without anybody, somebody new.</param>
    /// <param name="waitsForDisplay">Whether pictures come no faster than they can be shown.</param>
    public FreshGame(SamplePlayer? player = null, bool waitsForDisplay = false)
    {
        _window = new GameWindow(smoothEdges: false) { WaitsForDisplay = waitsForDisplay };
        World.Failures.Reported += failure => Console.Error.WriteLine($"{failure.Owner}: {failure.Exception.Message}");
        _frame = new Frame(World, AssetStore.Shared.Root);
        _game = HeadlessGame.WaitFor(LocalGame.Start(new GameHost(), _folder, guest: player ?? SamplePlayer.New));
        _game.LoadClient(World);
    }

    public static bool IsInLobby => BaseClient.Instance?.Modules.Get<ILobbyModule>().IsInLobby == true;

    public World World { get; } = new();

    public void Step()
    {
        World.Step();
        _frame.Record();
    }

    /// <param name="hidden">What is left out.</param>
    public void Draw(FrameParts hidden = FrameParts.None)
    {
        _frame.Hidden = hidden;
        _frame.Draw(_stage, part: 1f);
    }

    public void Dispose()
    {
        HeadlessGame.WaitFor(Task.Run(async () =>
        {
            await _game.DisposeAsync();
            return true;
        }));
        _window.Dispose();
        Directory.Delete(_folder, recursive: true);
    }
}
