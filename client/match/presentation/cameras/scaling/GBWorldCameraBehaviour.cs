using System.Numerics;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Cameras.Scaling;

/// <summary>Adjusts itself when a <see cref="GBWorldCameraScaler"/> above it has narrowed the scene.</summary>
public abstract class GBWorldCameraBehaviour : Component
{
    /// <summary>The scene is still as wide as it was made. Comes once, also to those that are not to be seen yet.</summary>
    public virtual void RecordPlace()
    {
    }

    public virtual void OnScale(float scaleFactor)
    {
    }
}

/// <summary>Keeps its distance from something else, as seen from the front.</summary>
public sealed class GBWorldFollowConstraint : GBWorldCameraBehaviour
{
    /// <summary>The name of something in the same scene.</summary>
    [ViewSetting("constraint")] private readonly string _constraintName = string.Empty;

    private SceneObject _constraint = null!;
    private Vector3 _delta;

    public override void RecordPlace()
    {
        _constraint = FindConstraint();
        _delta = Transform.Position - _constraint.Transform.Position;
    }

    public override void OnScale(float scaleFactor) =>
        Transform.Position = (_constraint.Transform.Position + _delta) with { Z = Transform.Position.Z };

    private SceneObject FindConstraint()
    {
        for (var scene = SceneObject.Parent; scene is not null; scene = scene.Parent)
        {
            if (scene.Find(_constraintName) is { } found)
            {
                return found;
            }
        }

        throw new InvalidOperationException($"'{Name}' follows '{_constraintName}', which is not in its scene.");
    }
}

/// <summary>Gets lower as it gets narrower, and so keeps its shape.</summary>
public sealed class GBWorldScaleY : GBWorldCameraBehaviour
{
    public override void OnScale(float scaleFactor) => Transform.LocalScale = Transform.LocalScale with { Y = scaleFactor };
}
