using Client.Platform;
using Scene;
using Sixaside;

namespace Bench;

/// <summary>The game of a new player who knows how to play, to be measured in a window. It leaves nothing behind.</summary>
internal sealed class FreshGame : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("sixaside-bench-").FullName;
    private readonly LocalGame _game;

    public FreshGame(World world, SamplePlayer? player = null)
    {
        player?.MoveInto(_folder, DateTimeOffset.UtcNow);
        _game = HeadlessGame.WaitFor(LocalGame.Start(new GameHost(), _folder, teachesNewPlayers: false));
        _game.LoadClient(world);
    }

    public void Dispose()
    {
        HeadlessGame.WaitFor(Task.Run(async () =>
        {
            await _game.DisposeAsync();
            return true;
        }));
        Directory.Delete(_folder, recursive: true);
    }
}
