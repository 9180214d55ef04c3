using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Features.Athletes;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;
using Scene.Widgets;

namespace Tests.Client.Features.Athletes;

public sealed class AthleteUIRendererTests : IDisposable
{
    private readonly TestClient _game = new TestClient().UntilStarted();
    private readonly IAthleteUIRendererModule _renderer;
    private readonly SceneObject _screen;
    private readonly FigureView _frame;

    public AthleteUIRendererTests()
    {
        _renderer = _game.Module<IAthleteUIRendererModule>();

        // The athlete's own screen has one frame, on which the figure can be turned.
        _screen = _game.World.Views.Create("baller_stage");
        _frame = _screen.GetComponentInChildren<FigureView>()!;
    }

    private Animator Animator => _frame.Figure!.GetComponent<Animator>()!;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_frame_shows_whom_it_asked_for_last_and_takes_them_along_when_it_ends()
    {
        Show("baller:rika", ScreensWithAthletes.BallerPage);
        var first = _frame.Figure!;
        _game.Step();
        Assert.Equal("CockyEntry", Animator.Pose.Clip);

        Show("baller:nova:supernova", ScreensWithAthletes.LineUp);
        var second = _frame.Figure!;
        _game.Step();
        Assert.False(first.IsAlive());
        Assert.Equal("CockyIdle", Animator.Pose.Clip);
        Assert.Equal(1f, second.GetComponentInChildren<Figure>()!.Look.Shine, 0.5f);

        _screen.Destroy();
        _game.Step();
        Assert.False(second.IsAlive());

        // Too late: the player has left.
        Show("baller:rika", ScreensWithAthletes.BallerPage);
    }

    [Fact]
    public void Who_cannot_be_shown_holds_nobody_up()
    {
        Show("baller:nobody", ScreensWithAthletes.LegendPath);
        Assert.Null(_frame.Figure);
        _game.Expect(failure => failure.Exception.Message.Contains("baller:nobody", StringComparison.Ordinal));
    }

    [Fact]
    public void Athletes_do_as_they_are_told_by_name()
    {
        Show("baller:tilda", ScreensWithAthletes.BallersUpgrades);
        _game.Step();
        _renderer.SetAnimationTriggerByTemplateId("baller:tilda", MetaAthletesAnimationsEnum.SkillEquip);
        _renderer.SetAnimationTriggerByTemplateId("baller:rika", MetaAthletesAnimationsEnum.Entry);
        _game.Step();
        Assert.Equal("WatchfulSkillEquip", Animator.Pose.Clip);

        _renderer.SetAnimatorPaused("baller:tilda", enabled: true);
        var pose = Animator.Pose;
        _game.Step(20);
        Assert.Equal(pose, Animator.Pose);

        _renderer.SetVisible(_screen.InstanceId, isVisible: false);
        Assert.False(_frame.Figure!.IsActive);
        _renderer.SetAnimatorPaused("baller:tilda", enabled: false);
        _renderer.SetVisible(_screen.InstanceId, isVisible: true);
        _game.Step();
        Assert.Equal("WatchfulIdle", Animator.Pose.Clip);

        var bus = ((IModule)_renderer).Broadcaster;
        bus.Broadcast(new SetTriggerHashEvent(AthleteId: null, "Entry", "baller:rika"));
        bus.Broadcast(new SetTriggerHashEvent(AthleteId: null, "SkillEquip", "baller:tilda"));
        _game.Step();
        Assert.Equal("WatchfulSkillEquip", Animator.Pose.Clip);
    }

    [Fact]
    public void Nobody_stays_from_before_a_match_but_those_of_the_summary_do()
    {
        var matches = (IMatchStateController)_renderer;
        Show("baller:tilda", ScreensWithAthletes.BallerPage);
        _game.Do(() => _ = matches.OnMatchStateChanged(MatchState.MatchEnd));
        var summary = _game.World.Views.Create("baller_stage");
        _game.Do(() =>
            _ = _renderer.RequestRenderedAthleteByTemplateId("baller:rika", summary.InstanceId, ScreensWithAthletes.EmsRankWidget));
        _game.Until(() => summary.GetComponentInChildren<FigureView>()!.Figure.IsAlive());
        _game.Do(() => _ = matches.OnMatchStateChanged(MatchState.MatchCompleted));
        Assert.False(_frame.Figure.IsAlive());
        Assert.True(summary.GetComponentInChildren<FigureView>()!.Figure.IsAlive());
    }

    [Fact]
    public void A_drag_turns_the_athlete_who_turns_back_and_only_a_tap_is_answered()
    {
        Show("baller:rika", ScreensWithAthletes.LineUp);
        var touch = _screen.Find("athleteTouch")!.GetComponent<RectTransform>()!;
        _game.Step();
        var middle = touch.LocalToScreen(touch.Rect.Center);
        Point(middle, isDown: true);
        for (var i = 1; i <= 10; i++)
        {
            Point(middle + new Vector2(8f * i, 0f), isDown: true);
        }

        var turn = _frame.Turn;
        Assert.InRange(turn, -90f, -40f);
        Point(middle + new Vector2(80f, 0f), isDown: false);
        _game.Step(10);
        Assert.True(_frame.Turn < turn, "A throw goes on.");
        Assert.Equal("CockyIdle", Animator.Pose.Clip);
        _game.Until(() => _frame.Turn == 0f);

        Point(middle, isDown: true);
        Point(middle, isDown: false);
        _game.Step();
        Assert.StartsWith("CockyTap", Animator.Pose.Clip, StringComparison.Ordinal);
        Assert.Contains(_game.World.Audio.Playing, sound => sound.Sound.Name.StartsWith("voice", StringComparison.Ordinal));
    }

    private void Show(string athlete, ScreensWithAthletes screen) => _game.Complete(() => (athlete.Count(letter => letter == ':') == 1
        ? _renderer.RequestRenderedAthleteByTemplateId(athlete, _screen.InstanceId, screen)
        : _renderer.RequestRenderedAthleteByAssetName(athlete.Replace(':', '_'), _screen.InstanceId, screen)));

    private void Point(Vector2 place, bool isDown)
    {
        _game.World.Input.State.FeedPointer(0, place, isDown);
        _game.Step();
    }
}
