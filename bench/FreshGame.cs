using Bench.Matches;
using Client.Platform;
using Scene;
using Sixaside;

namespace Bench;

/// <summary>The game of a new player, to be measured in a window. It leaves nothing behind.</summary>
internal sealed class FreshGame : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory("sixaside-bench-").FullName;
    private Task<LocalGame> _starting = null!;

    public FreshGame(World world) => world.Invoke(() => _starting = LocalGame.Start(world, new GameHost(), _folder));

    /// <summary>Whether the server listens and the client is there.</summary>
    public bool IsStarted => _starting.IsCompletedSuccessfully;

    public void Dispose()
    {
        if (IsStarted)
        {
            HeadlessGame.WaitFor(Task.Run(async () =>
            {
                await (await _starting).DisposeAsync();
                return true;
            }));
        }

        Directory.Delete(_folder, recursive: true);
    }
}
