using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Actors;

/// <summary>Keeps the ball's place at a joint of a figure. Who falls with the ball does not press it into the ground.</summary>
internal sealed class JointFollower : Component
{
    public Figure? Figure { get; set; }

    public string Joint { get; set; } = string.Empty;

    protected override void LateUpdate()
    {
        if (Figure is null)
        {
            return;
        }

        Transform.Position = Figure.Joint(Joint);
        foreach (var ball in SceneObject.Children)
        {
            var place = ball.Transform.Position;
            if (place.Y < PitchLayout.BallRadius)
            {
                ball.Transform.Position = place with { Y = PitchLayout.BallRadius };
            }
        }
    }
}
