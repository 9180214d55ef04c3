/*
 * Plays visual effects through ISoundsAndVFXModule, or through a GBVFXInvoker on an object, and
 * watches the GBVFXController objects that appear in the world of a started TestClient. Calls are
 * made inside game.Do, and Step or Until then lets time pass. World.All no longer lists an effect
 * that has ended, so its count tells whether one is still playing. StopVFX is given 65 steps to
 * take effect on a visible object, whereas EndAllVFX and BuffEnded are checked without a further
 * step.
 */
using System.Numerics;
using Client.Match.Actors;
using Client.Match.Presentation.Cameras;
using Client.Match.Score;
using Client.Match.Teams;
using Client.Ui.Sound;
using Client.Ui.Sound.Effects;
using Scene;
using Scene.Layout;
using Scene.Rendering;
using Scene.Widgets;

namespace Tests.Client.Ui;

public sealed class EffectTests
{
    [Fact]
    public void An_effect_plays_once_and_is_used_again()
    {
        using var game = new TestClient().UntilStarted();
        var effects = game.Module<ISoundsAndVFXModule>();

        game.Do(() => effects.PlayVFXAt("TestBurst", new Vector3(3f, 0f, 1f)));
        var effect = Assert.Single(game.World.All<GBVFXController>());
        Assert.Equal(new Vector3(3f, 0f, 1f), effect.Transform.Position);

        // Nothing stops the effect here, so it has to end by itself.
        game.Until(() => game.World.All<GBVFXController>().Count == 0);

        game.Do(() => effects.PlayVFXAt("TestBurst", Vector3.Zero));
        // The very same controller must come back at the new position, which shows that an ended
        // effect is kept for reuse and not created again.
        Assert.Same(effect, Assert.Single(game.World.All<GBVFXController>()));
    }

    [Fact]
    public void An_effect_can_be_ended_from_anywhere()
    {
        using var game = new TestClient().UntilStarted();
        var effects = game.Module<ISoundsAndVFXModule>();
        game.Do(() => effects.PlayVFXAt("TestBurst", Vector3.Zero));
        game.Step(10);
        Assert.Single(game.World.All<GBVFXController>());
        // The effect is started as "TestBurst" but listed as "test", and it is this listed name
        // that StopVFX takes.
        Assert.Equal(["test"], game.Root.GetRecord<SoundsAndVFXData>().VFXInplay);

        game.Do(() => effects.StopVFX("test"));
        game.Step(65);
        Assert.Empty(game.World.All<GBVFXController>());
        Assert.Empty(game.Root.GetRecord<SoundsAndVFXData>().VFXInplay);

        game.Do(() => effects.PlayVFXAt("TestBurst", Vector3.Zero));
        // Ends the effect at once, unlike StopVFX above: no step lies between this call and the
        // check.
        game.Do(effects.EndAllVFX);
        Assert.Empty(game.World.All<GBVFXController>());

        // Also where nobody sees it.
        var place = game.World.Create("place");
        game.Do(() => effects.PlayVFXAt("TestBurst", place, attachToTransform: true));
        // The effect is a child of this place, so it becomes inactive too. Stopping it must remove
        // it without waiting for steps.
        place.SetActive(false);
        game.Do(() => effects.StopVFX("test"));
        Assert.Empty(place.Children);
    }

    [Fact]
    public void Each_part_of_an_effect_takes_the_colour_of_the_team_that_its_view_asks_for()
    {
        using var game = new TestClient().UntilStarted();
        // The two ids get different colours, so a part that took the wrong one would be noticed.
        var kit = new TeamColorData
        {
            TeamColors = [new() { ColorId = "primary", Color = Color.White }, new() { ColorId = "secondary", Color = Color.Black }],
        };

        game.Do(() => game.Module<ISoundsAndVFXModule>().PlayVFXAt("TestBurst", game.World.Create("place"), attachToTransform: false, colorData: kit));

        var parts = game.World.All<GBVFXController>()[0].SceneObject.GetComponentsInChildren<Effect>();
        // Parts without colours add nothing to the list. The others must give white, then black,
        // in the order in which the components are found.
        Assert.Equal([Color.White, Color.Black], parts.SelectMany(part => part.Colors ?? []));
    }

    [Fact]
    public void A_place_in_a_view_plays_its_effect_and_stops_it()
    {
        using var game = new TestClient().UntilStarted();
        game.Do(() =>
        {
            var view = game.World.Create("view");
            view.Transform.Position = new Vector3(0f, 2f, 0f);
            var place = view.AddComponent<GBVFXInvoker>();
            place.Effect = "TestBurst";
            place.PlayVFX();
            // Checked before StopVFX and within the same call, while the effect is surely there.
            // It must start at the object's own position, (0, 2, 0).
            Assert.Equal(view.Transform.Position, Assert.Single(game.World.All<GBVFXController>()).Transform.Position);
            place.StopVFX();
        });
        game.Step(65);
        Assert.Empty(game.World.All<GBVFXController>());
    }

    [Fact]
    public void An_effect_stays_with_its_object_or_stays_behind()
    {
        using var game = new TestClient().UntilStarted();
        var effects = game.Module<ISoundsAndVFXModule>();
        var place = game.World.Create("place");

        // Attached, the effect follows the place from zero to (5, 0, 0) and keeps its offset of
        // one up, which makes (5, 1, 0).
        Assert.Equal(
            new Vector3(5f, 1f, 0f),
            AfterItsPlaceMoved(() => effects.PlayVFXAt("TestBurst", place, attachToTransform: true, localPositionOffset: Vector3.UnitY)));
        // Not attached, it stays at zero, where the place was when it started. The offset passed
        // here is expected to have no effect.
        Assert.Equal(
            Vector3.Zero,
            AfterItsPlaceMoved(() => effects.PlayVFXAt("TestBurst", place, attachToTransform: false, localPositionOffset: Vector3.UnitY)));

        // Starts each run from zero and ends the effects afterwards, since Assert.Single would
        // fail if one were left from the run before. The position is read before that ending.
        Vector3 AfterItsPlaceMoved(Action play)
        {
            place.Transform.Position = Vector3.Zero;
            game.Do(play);
            place.Transform.Position = new Vector3(5f, 0f, 0f);
            game.Step(40);
            var position = Assert.Single(game.World.All<GBVFXController>()).Transform.Position;
            game.Do(effects.EndAllVFX);
            return position;
        }
    }

    [Fact]
    public void A_buffs_effect_ends_with_that_athletes_buff_only()
    {
        using var game = new TestClient().UntilStarted();
        var effects = game.Module<ISoundsAndVFXModule>();
        var athlete = game.World.Create("athlete");
        game.Do(() => effects.PlayBuffVFX("DizzyBuff", athlete, "a1", "speed"));

        // Each of these two calls matches only one half of the pair "a1" and "speed", so neither
        // may end the effect.
        game.Do(() => effects.BuffEnded("a2", "speed"));
        game.Do(() => effects.BuffEnded("a1", "shield"));
        Assert.Single(game.World.All<GBVFXController>());

        game.Do(() => effects.BuffEnded("a1", "speed"));
        Assert.Empty(game.World.All<GBVFXController>());
    }

    [Fact]
    public void A_place_plays_its_effect_whenever_it_is_shown()
    {
        using var game = new TestClient().UntilStarted();
        var view = game.World.Create("view");
        game.Do(() =>
        {
            // The component joins an object that is already active, and PlayOnEnable is set only
            // afterwards. Nothing plays until the object is next shown.
            var place = view.AddComponent<GBVFXInvoker>();
            (place.Effect, place.PlayOnEnable) = ("TestBurst", true);
        });
        game.Step(1);
        Assert.Empty(game.World.All<GBVFXController>());

        // The first round hides a view that has no effect yet. Only the second proves that hiding
        // removes the effect that was playing.
        for (var i = 0; i < 2; i++)
        {
            game.Do(() => view.SetActive(false));
            game.Step(1);
            Assert.Empty(view.Children);
            game.Do(() => view.SetActive(true));
            Assert.Single(game.World.All<GBVFXController>());
        }
    }

    [Fact]
    public void An_effect_in_the_interface_plays_where_the_player_sees_its_place()
    {
        using var game = new TestClient().UntilStarted();
        game.StartMatch(playsItself: true);
        var effects = game.Module<ISoundsAndVFXModule>();
        var camera = game.Module<IUICameraModule>().Camera;
        var athlete = game.World.All<GBMatchAthleteActor>()[0].SceneObject;
        var score = game.World.All<GBMatchScore>()[0].SceneObject.Find("scoreLabel")!;

        // Taken before the effect starts, as the place on screen where the athlete stands at that
        // moment.
        var seen = camera.WorldToScreen(athlete.Transform.Position);
        game.Do(() => effects.PlayVFXAt("StarBurst", athlete, attachToTransform: false, isInUI: true));
        game.Step(1);
        // The match goes on during the step, so more distance is allowed here than for the score
        // label below.
        AssertNear(new Vector2(seen.X, seen.Y), distance: 10f);

        // AssertNear wants exactly one effect on the screen, so the first has to go before the
        // second is played.
        game.Do(effects.EndAllVFX);
        game.Do(() => effects.PlayVFXAt("StarBurst", score, attachToTransform: false, isInUI: true));
        game.Step(1);
        var rect = score.GetComponent<RectTransform>()!;
        AssertNear(rect.LocalToScreen(rect.Rect.Center), distance: 1f);

        void AssertNear(Vector2 place, float distance)
        {
            var center = Assert.Single(game.World.Screen.Items, item => item.Graphic is EffectView).Center;
            // Screen items count their height from the opposite edge to the points compared with
            // them, so Y is turned round: on a screen 600 high, 100 becomes 500.
            Assert.InRange(Vector2.Distance(place, new Vector2(center.X, game.World.Screen.Size.Y - center.Y)), 0f, distance);
        }
    }
}
