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

    private void Record()
    {
        _world.Step();
        _motion.Record(_world);
    }
}
