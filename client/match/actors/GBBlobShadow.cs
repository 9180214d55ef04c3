using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Actors;

/// <summary>The dark spot on the ground below something that flies: smaller and fainter the higher it is.</summary>
public sealed class GBBlobShadow : Component
{
    [ViewSetting] private readonly float _minOpacity = 0.35f;
    [ViewSetting] private readonly float _minScale = 0.3f;
    [ViewSetting] private readonly float _maxScale = 1f;
    [ViewSetting] private readonly float _groundY;

    /// <summary>From here on the spot shrinks no further.</summary>
    [ViewSetting] private readonly float _maxHeight = 2f;

    private GroundMark? _shadowMesh;
    private float _radius;
    private float _alpha;

    protected override void Awake()
    {
        _shadowMesh = SceneObject.GetComponent<GroundMark>();
        (_radius, _alpha) = (_shadowMesh?.Radius ?? 0f, _shadowMesh?.Alpha ?? 0f);
    }

    protected override void LateUpdate()
    {
        if (_shadowMesh is not null)
        {
            var height = Math.Clamp((Transform.Position.Y - _groundY) / _maxHeight, 0f, 1f);
            _shadowMesh.Radius = _radius * float.Lerp(_maxScale, _minScale, height);
            _shadowMesh.Alpha = _alpha * float.Lerp(1f, _minOpacity, height);
        }
    }
}
