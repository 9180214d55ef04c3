using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Actors;

/// <summary>Keeps an object at a joint of a figure.</summary>
internal sealed class JointFollower : Component
{
    public Figure? Figure { get; set; }

    public string Joint { get; set; } = string.Empty;

    protected override void LateUpdate()
    {
        if (Figure != null)
        {
            Transform.Position = Figure.Joint(Joint);
        }
    }
}
