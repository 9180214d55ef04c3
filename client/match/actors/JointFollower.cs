using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Actors;

/// <summary>Keeps an object at a joint of a figure while something hangs on it.</summary>
internal sealed class JointFollower : Component
{
    public Figure? Figure { get; set; }

    public string Joint { get; set; } = string.Empty;

    public void Follow()
    {
        if (Figure != null)
        {
            Transform.Position = Figure.Joint(Joint);
        }
    }

    protected override void LateUpdate()
    {
        if (SceneObject.Children.Count > 0)
        {
            Follow();
        }
    }
}
