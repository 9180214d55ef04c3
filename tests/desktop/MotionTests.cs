using System.Numerics;
using Scene;
using Scene.Rendering;
using Sixaside.Drawing;

namespace Tests.Desktop;

public sealed class MotionTests
{
    private readonly World _world = new();
    private readonly Motion _motion = new();

    [Theory]
    [InlineData(0.2f, 0.5f, 0.1f)]
    [InlineData(0.2f, 1f, 0.2f)]
    [InlineData(9f, 0.5f, 9f)] // put there: it must not fly across the picture
    public void Pictures_between_two_steps_show_the_way_between(float moved, float part, float expected)
    {
        var ball = _world.Create("ball").AddComponent<Prop>();
        Record();
        ball.Transform.Position = new Vector3(moved, 0f, 0f);
        Record();

        _motion.MoveTo(part);

        Assert.Equal(expected, _motion.Of(ball).Position.X, 0.0001f);
    }

    [Fact]
    public void A_frozen_figure_stays_in_the_picture_while_the_game_goes_on_and_catches_up_without_a_jump()
    {
        var figure = _world.Create("athlete").AddComponent<Figure>();
        Record();
        figure.FreezeSeconds = 0.05f;
        figure.Transform.Position = new Vector3(0.1f, 0f, 0f);
        Record();
        Assert.Equal(0f, _motion.Of(figure).Position.X);

        var last = 0f;
        for (var step = 0; step < 20; step++)
        {
            Record();
            Assert.InRange(_motion.Of(figure).Position.X, last, last + 0.03f);
            last = _motion.Of(figure).Position.X;
        }

        Assert.Equal(0.1f, last, 0.001f);
    }

    private void Record()
    {
        _world.Step();
        _motion.Record(_world);
    }
}
