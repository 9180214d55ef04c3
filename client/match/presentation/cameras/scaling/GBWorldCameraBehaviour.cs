using System.Numerics;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Cameras.Scaling;

/// <summary>Adjusts itself when a <see cref="GBWorldCameraScaler"/> above it has narrowed the scene.</summary>
public abstract class GBWorldCameraBehaviour : Component
{
    public abstract void OnScale(float scaleFactor);
}

/// <summary>Keeps its distance from something else, as seen from the front.</summary>
public sealed class GBWorldFollowConstraint : GBWorldCameraBehaviour
{
    [ViewPart]
    private readonly SceneObject _constraint = null!;

    private Vector3 _delta;

    public override void OnScale(float scaleFactor) =>
        Transform.Position = (_constraint.Transform.Position + _delta) with { Z = Transform.Position.Z };

    protected override void Awake() => _delta = Transform.Position - _constraint.Transform.Position;
}

/// <summary>Gets lower as it gets narrower, and so keeps its shape.</summary>
public sealed class GBWorldScaleY : GBWorldCameraBehaviour
{
    public override void OnScale(float scaleFactor) => Transform.LocalScale = Transform.LocalScale with { Y = scaleFactor };
}
