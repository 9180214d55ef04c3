/*
 * Checks the markers over the pitch by driving a match with keys and calls and then reading which
 * scene objects are active. Part walks down the interface tree by name, IsShown asks whether the
 * object found there is active together with its parents, and HeadOnScreen gives the place that a
 * marker is compared with. The test framework makes a new instance for each test, so each has its
 * own match, which Dispose ends.
 */
using System.Numerics;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Ui;
using Client.Match.Bridge;
using Client.Match.Presentation.Cameras;
using Client.Match.Selection;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Tests.Client.Match.Actors;

/// <summary>What floats over the pitch, read from the screen as the user sees it.</summary>
public sealed class MarkerTests : IDisposable
{
    private readonly PlayedMatch _match = new();

    private IMatchActorsUIModule Markers => _match.Game.Module<IMatchActorsUIModule>();

    /// <summary>
    /// Read anew at each use, because the selection can change while a test runs.
    /// </summary>
    private AthleteModel Selected => _match.Game.Module<IMatchSelectionModule>().SelectedActor!;

    [Fact]
    public void The_users_marker_is_always_over_whom_the_keys_move()
    {
        for (var i = 0; i < 60 * 20; i++)
        {
            // J is tapped at steps 0, 90 and so on up to 1170, so the marker is followed across 14
            // taps. Steps in which it is hidden are passed over.
            if (i % 90 == 0)
            {
                _match.Tap(Key.J);
            }

            _match.Step();
            if (IsShown("homeTeamPointer"))
            {
                Assert.InRange(Part("homeTeamPointer").Transform.Position.X - HeadOnScreen(Selected.ID).X, -1f, 1f);
                Assert.Contains($">{Selected.Level}<", Part("homeTeamPointer/sign").GetComponentInChildren<Label>()!.Text);
            }
        }
    }

    [Fact]
    public void After_the_whistle_nobody_is_marked_whoever_gets_the_ball()
    {
        _match.Tap(Key.J);
        _match.Game.Until(() => _match.Match.IsFreePlay);
        _match.Game.Do(() =>
        {
            // This selection is still half a second away when the time is set to nothing, so it
            // can fall due around the final whistle. The switch further down tries a second way to
            // bring a marker back.
            _match.Actors.SelectTeammate(Selected.ID, delay: 0.5f);
            _match.Timer.SetDuration(0);
        });
        _match.Game.Until(() => _match.IsIn(MatchState.MatchEnd));
        _match.Game.Do(() => _match.Game.Module<IMatchSelectionModule>().Switch(isAutomatic: false));
        _match.Game.Step(60);

        Assert.DoesNotContain(_match.Game.World.All<GBActorDirectionVector>(), mark => mark.SceneObject.IsActiveInHierarchy);
    }

    [Fact]
    public void Stamina_shows_while_it_is_spent_and_stays_when_the_other_markers_go()
    {
        Assert.False(IsShown("staminaSlider"));
        _match.Tap(Key.J).Hold(Key.D, Key.Shift);
        _match.Game.Until(() => IsShown("staminaSlider") && Part("staminaSlider").GetComponentInChildren<Slider>()!.Value < 0.9f);

        var visibility = _match.Game.Root.Controllers.Get<IMatchUIVisibilityController>();
        _match.Game.Do(visibility.OnHideMatchUI);
        Assert.True(IsShown("staminaSlider"));
        Assert.False(IsShown("homeTeamPointer"));
    }

    [Fact]
    public void A_lesson_points_to_a_spot_wherever_it_lies_or_to_somebody()
    {
        string[] signs = ["leftParent", "rightParent", "topParent", "bottomParent", "staticParent", "athleteParent"];
        foreach (var (x, z, expected) in (ReadOnlySpan<(float, float, string)>)
        [
            (0f, 0f, "staticParent"),
            (-60f, 0f, "leftParent"),
            (60f, 0f, "rightParent"),
            (-60f, -60f, "leftParent"), // beyond a corner, the sides count
            (0f, 60f, "topParent"),
            (0f, -11f, "bottomParent"),
        ])
        {
            _match.Game.Do(() => Markers.ShowTarget(new Vector3(x, 0f, z), showInFov: true));
            // Single returns the one sign that is shown and fails on none or several, so this also
            // proves that the sign for the target before has gone.
            Assert.Equal(expected, Assert.Single(signs, IsShown));
            var sign = Part(expected).GetComponent<RectTransform>()!;
            Assert.InRange(sign.LocalToScreen(sign.Rect.Center).X, 0f, _match.Game.World.Screen.Size.X);
        }

        _match.Game.Do(() => Markers.ShowTarget(Selected.ID, showInFov: true));
        Assert.Equal("athleteParent", Assert.Single(signs, IsShown));
        _match.Game.Do(() => Markers.ShowTarget(Selected.ID, showInFov: false));
        Assert.DoesNotContain(signs, IsShown);

        _match.Game.Do(() => Markers.ShowTarget(Selected.ID, showInFov: true));
        _match.Game.Do(Markers.DisableTarget);
        Assert.DoesNotContain(signs, IsShown);
    }

    [Fact]
    public void The_ball_may_change_hands_in_the_step_of_the_final_whistle()
    {
        _match.Game.Do(() =>
        {
            // The task is dropped and not awaited, so the pointer is updated right after the
            // markers were told of the end, with no step between.
            _ = ((MatchActorsUIModule)Markers).OnMatchStateChanged(MatchState.MatchEnd);
            Markers.UpdatePointer(Selected.ID, TeamSide.Home, level: 1);
        });

        Assert.Empty(_match.Game.UnexpectedFailures);
    }

    public void Dispose() => _match.Dispose();

    private Vector2 HeadOnScreen(string athlete)
    {
        var head = _match.Actors.GetBodyPartData(athlete, BodyPart.Head).Position;
        var seen = _match.Game.Module<IUICameraModule>().Camera.WorldToScreen(head);
        return new Vector2(seen.X, seen.Y);
    }

    private SceneObject Part(string path)
    {
        // Names are looked up one level at a time, so "homeTeamPointer/sign" is the sign below
        // homeTeamPointer. Each name must exist, since a missing one leaves null and fails at the
        // next use.
        var place = _match.Game.World.All<GBMatchActorsUIModule>()[0].SceneObject;
        foreach (var name in path.Split('/'))
        {
            place = place.Find(name)!;
        }

        return place;
    }

    private bool IsShown(string path) => Part(path).IsActiveInHierarchy;
}
