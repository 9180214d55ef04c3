using System.Numerics;
using System.Reflection;
using Client.Core;
using Client.Match.Presentation.Cameras;
using Raylib_cs;
using Scene;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;
using Scene.Widgets;
using Sixaside.Samples;
using Sixaside.Window;

namespace Sixaside.Modes;

/// <summary>
/// Shows every screen as players meet it, and every view as its author drew it, in its place in the game, without playing
/// up to it.
/// </summary>
internal sealed class Gallery
{
    private readonly HeadlessGame _game;

    // Parts that real screens have shown. A tour through everything does not show them with samples as well.
    private readonly HashSet<string> _known = [];
    private readonly bool _isTour;
    private int _index = -1;

    // The last view may leave the first screen behind it to the next one.
    private bool _isOnFirstScreen;
    private SceneObject? _view;

    /// <param name="game">A game that this may start again and again.</param>
    /// <param name="name">A screen or view, or a part of one; without it there is everything.</param>
    public Gallery(HeadlessGame game, string? name)
    {
        (_game, _isTour) = (game, name is null);
        World.Failures.Reported += failure => Terminal.Tell($"{failure.Owner}: {failure.Exception.Message}");

        // Views name behaviours of the client, whose assembly is not loaded yet.
        Assembly.Load("Client");
        var places = new ViewPlaces();
        GameScreen[] real = [.. GameScreens.All, .. GameScreens.Lessons, .. GameScreens.Moments, .. GameScreens.Notices];
        var screens = real.Where(screen => name is null || screen.Name == name)
            .Select(screen => new Page(screen.Name, HasPlayer: true, () => Open(screen))).ToList();
        var views = places.Whole.Where(view => name is null ? ViewPlaces.Find(view) != ViewPlace.Nowhere : places.Shows(view, name))
            .Select(view => new Page(view, HasPlayer: false, () => Draw(view)));

        // A name stands for the real screen, if there is one.
        Pages = name is null ? [.. screens, .. views] : screens.Count > 0 ? screens : [.. views];
        if (Pages.Count == 0)
        {
            var all = real.Select(screen => screen.Name).Concat(places.Whole);
            throw new MistakeException($"There is no screen '{name}'. There are: {string.Join(", ", all)}");
        }
    }

    private List<Page> Pages { get; }

    private World World => _game.World;

    public void Run(GameWindow window)
    {
        window.Stepped += () =>
        {
            var input = World.Input.State;
            var isForward = input.WasPressed(Key.Right) || input.WasPressed(Key.PageDown);
            var isBack = input.WasPressed(Key.Left) || input.WasPressed(Key.PageUp);
            if (isForward != isBack && Turn(isForward ? 1 : -1) is { } page)
            {
                World.Invoke(() => page.Show().Forget());
            }
        };
        World.Invoke(() => Turn()!.Show().Forget());
        window.Run(World);
    }

    /// <summary>The next page, or none behind the last one.</summary>
    public Page? Turn(int way = 1)
    {
        if (_index >= 0 && Pages[_index].HasPlayer)
        {
            _known.UnionWith(SeenParts());
        }

        var index = _index + way;
        while (index >= 0 && index < Pages.Count && IsKnown(Pages[index]))
        {
            index += way;
        }

        if (index < 0 || index >= Pages.Count)
        {
            return null;
        }

        _index = index;
        Raylib.SetWindowTitle($"{GameWindow.Title}: {Pages[index].Name} ({index + 1} of {Pages.Count})");
        return Pages[index];
    }

    private bool IsKnown(Page page) => _isTour && !page.HasPlayer && _known.Contains(Path.GetFileName(page.Name));

    private async Task Open(GameScreen screen)
    {
        _isOnFirstScreen = false;
        await _game.Restart();
        await screen.GoThere(_game.Root);
        await screen.Open(_game.Root);
    }

    private async Task Draw(string view)
    {
        var place = ViewPlaces.Find(view);
        await GoTo(place);
        if (place == ViewPlace.Match)
        {
            _known.UnionWith(SeenParts());
            if (_known.Contains(Path.GetFileName(view)))
            {
                return;
            }
        }

        World.Views.ShowsSamples = true;
        _view = World.Views.Create(view);
        World.Views.ShowsSamples = false;
        Portraits.Fill(World);
        foreach (var effect in _view.GetComponentsInChildren<Effect>())
        {
            effect.Stopped += effect.Play;
            effect.Play();
        }

        if (place == ViewPlace.Match && _view.GetComponent<RectTransform>() is null)
        {
            // Effects that are no part of the interface are shown on an athlete.
            var camera = _game.Root.Modules.Get<IUICameraModule>().Camera;
            var athletes = World.All<Figure>();
            var athlete = athletes.MinBy(figure => (camera.WorldToViewport(figure.Transform.Position) - new Vector3(0.5f)).Length());
            _view.SetParent(athlete!.SceneObject, keepWorldPose: false);
        }
    }

    private async Task GoTo(ViewPlace place)
    {
        if (place == ViewPlace.FirstScreen && _isOnFirstScreen)
        {
            _view?.Destroy();
            return;
        }

        _isOnFirstScreen = place == ViewPlace.FirstScreen;
        if (place is ViewPlace.FirstScreen or ViewPlace.Match)
        {
            await _game.Restart();
            await (place == ViewPlace.Match ? HeadlessGame.StartMatch(_game.Root, playsItself: true) : Task.CompletedTask);
            return;
        }

        foreach (var root in World.Roots.ToArray())
        {
            root.Destroy();
        }
    }

    /// <summary>The names of everything that is on the screen now.</summary>
    private IEnumerable<string> SeenParts()
    {
        foreach (var item in World.Screen.Items.Where(item => item.Graphic is not TouchArea))
        {
            for (var part = item.Graphic.SceneObject; part is not null; part = part.Parent)
            {
                yield return part.Name;
            }
        }
    }

    /// <param name="Name">That of a screen or of a view.</param>
    /// <param name="HasPlayer">Whether it shows what the player has, and not samples.</param>
    /// <param name="Show">Ends when it is there, but for the animations with which it opens.</param>
    internal sealed record Page(string Name, bool HasPlayer, Func<Task> Show);
}
