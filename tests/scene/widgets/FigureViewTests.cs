using Scene;
using Scene.Animation;
using Scene.Objects;
using Scene.Widgets;
using Tests.Scene.Input;
using Tests.Scene.Views;

namespace Tests.Scene.Widgets;

public sealed class FigureViewTests
{
    private static readonly Dictionary<string, ClipInfo> Clips = new() { ["Idle"] = new("Idle", 0.5f, Loops: true) };

    private readonly World _world = new();

    [Fact]
    public void Who_is_scrolled_out_of_sight_stands_still()
    {
        var view = ViewSource.Make(_world, """
            <scroll name='list' anchor='center' width='300' height='200'>
              <row>
                <figure name='first' width='200' height='200'/><panel width='400' height='200'/>
                <figure name='last' width='200' height='200'/>
              </row>
            </scroll>
            """);
        var (first, last) = (Put(view, "first"), Put(view, "last"));
        _world.Step();
        Assert.Equal((true, false), (Moves(first), Moves(last)));

        view.Part<ScrollView>("list").HorizontalPosition = 1f;
        _world.Step();
        Assert.Equal((false, true), (Moves(first), Moves(last)));
    }

    [Fact]
    public void On_a_card_athletes_move_while_it_is_touched_and_end_what_they_do()
    {
        var view = ViewSource.Make(_world, """
            <button name='card' width='200' height='200' anchor='center'><figure name='athlete' anchor='wide tall' still='true'/></button>
            """);
        var athlete = Put(view, "athlete");
        _world.Step();
        Assert.False(Moves(athlete));

        var player = new Player(_world);
        player.MoveTo(view.Part<Button>("card"));
        Assert.True(Moves(athlete));

        player.MoveTo(System.Numerics.Vector2.Zero);
        Assert.True(Moves(athlete));
        _world.Step(40);

        Assert.False(Moves(athlete));
        Assert.Equal(0f, athlete.Pose.Time % 0.5f, 0.02f);
    }

    private Animator Put(SceneObject view, string frame)
    {
        var figure = _world.Create("figure");
        var animator = figure.AddComponent<Animator>();
        animator.Clips = Clips;
        animator.Definition = new AnimatorReader(Clips).Read("a.xml", "<animator name='a'><state name='Idle' clip='Idle'/></animator>");
        view.Part<FigureView>(frame).Figure = figure;
        return animator;
    }

    private bool Moves(Animator animator)
    {
        var pose = animator.Pose;
        _world.Step();
        return animator.Pose != pose;
    }
}
