using System.Numerics;
using Client.Core;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Unlock;
using Client.Features.Lobby;
using Client.Features.Lobby.Identity;
using Client.Features.Lobby.LineUp;
using Client.Features.Lobby.Settings;
using Client.Features.Missions.Ranks;
using Client.Features.Tutorial;
using Client.Features.Tutorial.Objects;
using Client.Match.Presentation.Cameras;
using Client.Ui.Spotlight;
using Scene.Animation;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;
using Tests.Scene.Views;

namespace Tests.Client.Features.Tutorial;

/// <summary>What lessons can create besides the coach.</summary>
public sealed class LessonObjectTests : IDisposable
{
    private readonly TestClient _game = new TestClient().UntilStarted();

    private ITutorialStateController Lessons => _game.Root.Controllers.Get<ITutorialStateController>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("true", false)]
    [InlineData("false", false)]
    [InlineData("true", true)]
    public void A_flight_of_the_camera_gives_it_back_unless_somebody_else_has_it(string isLooping, bool isWantedElsewhere)
    {
        var camera = _game.Module<IUICameraModule>().Camera.SceneObject;
        var home = camera.Parent;
        var flight = Create(
            $"<object name='flight' behaviour='GBCameraCutsceneTutorialObject' cutsceneObjects='Camera' isLoopingCutscene='{isLooping}'/>");
        Assert.Same(flight, camera.Parent);
        camera.Transform.LocalPosition = Vector3.One;
        var other = _game.World.Create("other");
        if (isWantedElsewhere)
        {
            camera.SetParent(other);
        }

        // One that knows its own end, and forgets it, holds nobody up for ever.
        if (isLooping == "true")
        {
            _game.Do(() => Lessons.OnPlayEvent(new TutorialEvent(TutorialEventAction.Destroy) { AssetName = "flight" }).Forget());
        }
        else
        {
            _game.Step(((int)GBTutorialObject.ExecutionTimeout + 1) * 60);
        }

        Assert.False(flight.IsAlive());
        Assert.Same(isWantedElsewhere ? other : home, camera.Parent);
        Assert.Equal(isWantedElsewhere, camera.Transform.LocalPosition != Vector3.Zero);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_was_to_change_later_stays_when_the_lesson_is_over(bool isOver)
    {
        List<string> changed = [];
        ((IModule)_game.Module<IUISpotlighterModule>()).Broadcaster.Add<UpdateUISpotlightStateEvent>(e => changed.AddRange(e.ElementsIds));
        _game.Do(Lessons.OnTutorialStart);
        Create("<object behaviour='GBSpotlightUITutorialObject' stateOnExecute='Hide' delay='2'/>", "play");
        if (isOver)
        {
            _game.Do(Lessons.OnTutorialExited);
        }

        changed.Clear();
        _game.Step(3 * 60);

        Assert.Equal(!isOver, changed.Contains("play"));
    }

    [Fact]
    public void What_goes_with_the_spotlight_comes_back_after_it()
    {
        SceneObject view = null!;
        _game.Do(() => view = ViewSource.Make(_game.World, """
            <panel>
              <Canvas/><GBSpotlightableObject id="target"/>
              <SpotlightObjectsGroup spotlightState="Spotlight" objects="badge lock" canvases="shine"/>
              <panel name="badge"/><panel name="lock" active="false"/><panel name="shine"><Canvas/></panel>
            </panel>
            """));

        foreach (var state in (SpotlightState[])[SpotlightState.Spotlight, SpotlightState.Spotlight, SpotlightState.Default])
        {
            _game.Do(() => _game.Module<IUISpotlighterModule>().ChangeElementSpotlightState("target", state));
            Assert.Equal(state == SpotlightState.Default, view.Find("badge")!.IsActive);
            Assert.Equal(state == SpotlightState.Default, view.Find("shine")!.GetComponent<Canvas>()!.IsEnabled);
            Assert.False(view.Find("lock")!.IsActive);
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_coach_keeps_out_of_sight_until_what_he_speaks_of_is_there(bool comes)
    {
        Task speech = null!;
        _game.Do(() => speech = Lessons.OnPlayEvent(
            new(TutorialEventAction.Create) { AssetName = "coach_dialogue", Text = "Look!", Targets = ["late"] }));
        _game.Step(60);
        Assert.Empty(_game.World.All<GbNarratorTutorialObject>());
        if (comes)
        {
            _game.Do(() => ViewSource.Make(_game.World, "<panel><Canvas/><GBSpotlightableObject id='late'/></panel>"));
        }

        _game.Until(() => speech.IsCompletedSuccessfully);
        Assert.Equal(comes, _game.World.All<GbNarratorTutorialObject>().Any());
    }

    [Fact]
    public void The_coach_does_not_speak_behind_the_card_of_the_next_athlete()
    {
        _game.Root.GetRecord<BallerUnlockData>().Widgets.Add(
            new(new([new(BallerUnlockEventType.Progressed, "baller:mika", new UnlockProgressTokens(From: 0, To: 5, Target: 30))])));
        _game.Do(() => Lessons.OnPlayEvent(
            new(TutorialEventAction.Create) { AssetName = "coach_dialogue", Text = "Look!", Targets = ["play"] }).Forget());

        _game.Until(() => _game.World.All<GBBallerUnlockProgression>().Any());
        _game.Until(() => _game.World.All<GbNarratorTutorialObject>().Any());
        Assert.Empty(_game.World.All<GBBallerUnlockProgression>());
    }

    [Fact]
    public void Whoever_is_told_to_go_back_does_so_with_one_press_of_that_key()
    {
        _game.Run<OpenLineUpFlow>();
        foreach (var name in (string[])["lesson_shadow", "coach_dialogue", "lesson_hand", "lesson_press"])
        {
            _game.Do(() => Lessons.OnPlayEvent(new(TutorialEventAction.Create) { AssetName = name, Text = "Back!", Targets = ["back"] }).Forget());
            _game.Step(60);
        }

        _game.Player.Tap(Key.Escape);
        _game.Until(() => _game.World.All<GBLineUpRoot>().Count == 0);
    }

    /// <summary>In a match, the same button shoots.</summary>
    [Fact]
    public void A_gamepads_way_back_also_ends_a_lesson_where_it_leads_nowhere()
    {
        var step = Create("""
            <panel behaviour='GbWaitForButtonPressTutorialObject'>
              <Canvas/><touch anchor='wide tall'/><panel name='button'><ScreenButton/></panel>
            </panel>
            """);
        _game.Player.Tap(PadButton.East);
        Assert.False(step.IsAlive());
    }

    /// <summary>Whoever was listening knows that it is their turn.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_coach_ends_with_a_cheer_unless_he_was_cut_short(bool isCutShort)
    {
        _game.Do(() => Lessons.OnPlayEvent(
            new(TutorialEventAction.Create) { AssetName = "coach_dialogue", Text = new string('a', 60) }).Forget());
        _game.Until(() => _game.World.All<GbNarratorTutorialObject>().Any());
        var coach = _game.World.All<GbNarratorTutorialObject>()[0];
        _game.Step(45);
        Assert.True(coach.IsTalking);
        if (isCutShort)
        {
            _game.Do(() => coach.OnPointerDown(null!));
        }

        _game.Until(() => !coach.IsTalking);
        _game.Step(5);

        var figure = coach.SceneObject.GetComponentInChildren<FigureView>()!.Figure!;
        Assert.Equal(!isCutShort, figure.GetComponentInChildren<Animator>()!.IsIn("Win"));
    }

    [Fact]
    public void The_coach_may_think_between_two_sentences()
    {
        Create("""
            <panel behaviour='GbNarratorTutorialObject'>
              <Canvas/>
              <label name='dialogueParts' text='Well'><DialoguePart/></label>
              <panel name='dialogueParts'><DialoguePart delayBeforeNext='2'/></panel>
              <label name='dialogueParts' text='run!'><DialoguePart/></label>
            </panel>
            """);
        var coach = Assert.Single(_game.World.All<GbNarratorTutorialObject>());
        _game.Step(60);
        Assert.Single(_game.World.All<DialoguePart>());
        _game.Step(90);
        Assert.Equal((false, "Well run!"), (coach.IsTalking, coach.Text));
    }

    [Fact]
    public void A_step_with_a_button_of_its_own_waits_for_that()
    {
        var step = Create("<panel behaviour='GbWaitForButtonPressTutorialObject'><Canvas/><button name='button' text='Go on'/></panel>");
        _game.World.Input.State.FeedKey(Key.Escape, isDown: true);
        _game.Step(5);
        Assert.True(step.IsAlive());
        Assert.True(_game.Press<GbWaitForButtonPressTutorialObject>());
        Assert.False(step.IsAlive());
    }

    [Fact]
    public void A_lesson_can_press_hide_and_open_things_in_the_players_place()
    {
        var bets = new BetChoice(_game.Root.GetRecord<LobbyData>());
        bets.Choose(bets.GetCheapestBet(ignorePracticeMatch: true)!);
        Command(TutorialCommand.JumpToHighestBetField);
        Assert.Equal(bets.GetHighestBet(), bets.Selected);

        Command(TutorialCommand.HideSettingsButton);
        Assert.Empty(_game.World.All<GBSettingsButton>());
        Command(TutorialCommand.ShowSettingsButton);
        Assert.Single(_game.World.All<GBSettingsButton>());

        Command(TutorialCommand.OpenPlayerIdentity);
        _game.Until(() => _game.World.All<GBPlayerIdentityRoot>().Any());
        _game.Do(_game.Module<IPlayerIdentityModule>().ClosePopup);

        _game.Do(() => new OpenRankRoomFromLobbyFlow(_game.Root, "lobby").Execute());
        _game.Until(() => _game.World.All<GBRankRoomRoot>().Any() && !_game.World.All<GBLobbyRoot>().Any());
        Command(TutorialCommand.RanksToLobbyFlow);
        _game.Until(() => _game.World.All<GBLobbyRoot>().Any() && !_game.World.All<GBRankRoomRoot>().Any());
    }

    private void Command(TutorialCommand command) =>
        _game.Do(() => Lessons.OnPlayEvent(new TutorialEvent(TutorialEventAction.Command) { Command = command }).Forget());

    private SceneObject Create(string view, params string[] targets)
    {
        var made = ViewSource.Make(_game.World, view);
        var part = made.GetComponentInChildren<GBTutorialObject>()!;
        _game.Do(() =>
        {
            part.Prepare(new TutorialEvent(TutorialEventAction.Create) { Targets = targets });
            part.Initialize((IModule)_game.Module<ITutorialViewModule>());
            _ = part.Execute("flight");
        });
        return part.SceneObject;
    }
}
