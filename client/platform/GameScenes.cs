using Client.Core;
using Client.Start;
using Scene;

namespace Client.Platform;

/// <summary>
/// The scene "game", which holds the client, and its replacement by a new one. It outlives every client, so the waits here are the
/// world's and not a client's.
/// </summary>
public sealed class GameScenes(World world, ClientSettings settings)
{
    private const string Transition = "transition";

    /// <summary>A client has been built and is about to start.</summary>
    public event Action<GameClient>? Loaded;

    /// <summary>Starts the client in an empty world.</summary>
    public GameClient LoadGame()
    {
        var client = new GameClient(settings) { Scenes = this };
        world.Invoke(() => world.Create("game").Add(client));
        Loaded?.Invoke(client);
        return client;
    }

    /// <summary>Shows the name of the game until there is a screen to play from.</summary>
    public static async Task ShowTransition(World world, GameHost host)
    {
        var transition = world.Views.Create(Transition);
        await host.NextScreen;
        transition.Destroy();
    }

    /// <summary>Ends the client and starts a new one.</summary>
    /// <param name="release">Lets go of what the old client holds outside its scene.</param>
    public async Task Restart(Action release)
    {
        ShowTransition(world, settings.Host).Forget();
        await Wait(0.001f);
        foreach (var root in world.Roots.Where(root => root.Name != Transition).ToArray())
        {
            root.Destroy();
        }

        await Wait(0.3f);
        release();
        await Wait(0.3f);
        // What the old client alone has held goes, too.
        GC.Collect();
        settings.Content.Unload();
        GC.Collect();
        LoadGame();
    }

    private Task Wait(float seconds) => Task.Delay(TimeSpan.FromSeconds(seconds), world.Clock);
}
