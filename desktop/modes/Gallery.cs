using System.Reflection;
using Client.Core;
using Raylib_cs;
using Scene;
using Scene.Assets;
using Scene.Input;
using Scene.Rendering;
using Scene.Views;
using Sixaside.Samples;
using Sixaside.Window;

namespace Sixaside.Modes;

/// <summary>
/// Shows every screen as players meet it, and every view as its author drew it, so that nobody plays up to a screen to see it.
/// </summary>
internal sealed class Gallery
{
    private readonly HeadlessGame _game;
    private int _index;
    private bool _isJustStarted = true;

    public Gallery(HeadlessGame game, string? name)
    {
        _game = game;
        World.Failures.Reported += failure => Console.Error.WriteLine($"{failure.Owner}: {failure.Exception.Message}");

        // Views name behaviours of the client, which nobody has asked for yet.
        Assembly.Load("Client");
        Page[] all =
        [
            .. GameScreen.All.Select(screen => new Page(screen.Name, HasPlayer: true, () => Open(screen))),
            .. AssetStore.Shared.Names<ViewTemplate>().Select(view => new Page(view, HasPlayer: false, () => Draw(view))),
        ];
        Pages = name is null ? all : [.. all.Where(page => page.Name == name || page.Name.EndsWith('/' + name))];
        if (Pages.Count == 0)
        {
            throw new ArgumentException($"There is no screen '{name}'. There are: {string.Join(", ", all.Select(page => page.Name))}");
        }
    }

    public IReadOnlyList<Page> Pages { get; }

    private World World => _game.World;

    public void Run(GameWindow window)
    {
        window.Stepped += TurnPages;
        World.Invoke(() => Show(0).Forget());
        window.Run(World);
    }

    /// <summary>Ends when the page is there, but for the animations with which it opens.</summary>
    public Task Show(int index)
    {
        _index = index;
        Raylib.SetWindowTitle($"{GameWindow.Title}: {Pages[index].Name} ({index + 1} of {Pages.Count})");
        return Pages[index].Show();
    }

    private async Task Open(GameScreen screen)
    {
        World.Views.ShowsSamples = false;
        await (_isJustStarted ? _game.UntilStarted() : _game.Restart());
        _isJustStarted = false;
        await screen.GoThere(_game.Root);
        await screen.Open(_game.Root);
    }

    private Task Draw(string view)
    {
        _isJustStarted = false;
        foreach (var root in World.Roots.ToArray())
        {
            root.Destroy();
        }

        World.Views.ShowsSamples = true;
        World.Views.Create(view);
        Portraits.Fill(World);
        if (World.All<Camera>().Count == 0)
        {
            // Things of the world want to be seen, too.
            var camera = World.Create("gallery camera").AddComponent<Camera>();
            camera.Transform.Rotation = Scene.Objects.Turn.Euler(35f, 0f, 0f);
            camera.Transform.Position = camera.Transform.Forward * -41f;
        }

        return Task.CompletedTask;
    }

    private void TurnPages()
    {
        var input = World.Input.State;
        var isForward = input.WasPressed(Key.Right) || input.WasPressed(Key.PageDown);
        var isBack = input.WasPressed(Key.Left) || input.WasPressed(Key.PageUp);
        var way = (isForward ? 1 : 0) - (isBack ? 1 : 0);
        if (way != 0 && Pages.Count > 1)
        {
            World.Invoke(() => Show((_index + way + Pages.Count) % Pages.Count).Forget());
        }
    }

    /// <param name="Name">That of a screen or of a view.</param>
    /// <param name="HasPlayer">Whether it shows what the player has, and not samples.</param>
    /// <param name="Show">Ends when it is there.</param>
    internal sealed record Page(string Name, bool HasPlayer, Func<Task> Show);
}
