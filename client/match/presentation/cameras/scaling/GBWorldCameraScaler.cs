using System.Numerics;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Cameras.Scaling;

/// <summary>
/// Narrows what lies below it when the window has another shape than the one that it was made for. Figures would get thin by that: they
/// carry <see cref="GBWorldScaleY"/>, or stand beside it and keep their place by <see cref="GBWorldFollowConstraint"/>.
/// </summary>
public sealed class GBWorldCameraScaler : Component
{
    [ViewSetting] private readonly Vector2 _referenceResolution = PowerfulCanvasScaler.Reference;

    private GBWorldCameraBehaviour[] _worldBehaviours = [];

    protected override void Awake()
    {
        _worldBehaviours = [.. SceneObject.GetComponentsInChildren<GBWorldCameraBehaviour>(includeInactive: true)];
        Array.ForEach(_worldBehaviours, behaviour => behaviour.RecordPlace());
        World.Screen.Resized += FitToScreen;
        if (World.Screen.Size != _referenceResolution)
        {
            FitToScreen();
        }
    }

    protected override void OnDestroy() => World.Screen.Resized -= FitToScreen;

    private void FitToScreen() => ScaleContent(World.Screen.Size.X, World.Screen.Size.Y);

    private void ScaleContent(float width, float height)
    {
        var shape = width / height / (_referenceResolution.X / _referenceResolution.Y);
        var factor = Math.Min(shape, 1f / shape);
        Transform.LocalScale = new Vector3(factor, 1f, 1f);
        foreach (var behaviour in _worldBehaviours)
        {
            behaviour.OnScale(factor);
        }
    }
}
