using Scene.Objects;
using Scene.Rendering;

namespace Client.Match.Actors;

/// <summary>The dark spot on the ground below something that flies: smaller and fainter the higher it is.</summary>
public sealed class GBBlobShadow : Component
{
    private GroundMark? _mark;
    private float _radius;
    private float _alpha;

    public float MinOpacity { get; set; } = 0.35f;

    public float MinScale { get; set; } = 0.3f;

    public float GroundY { get; set; }

    /// <summary>From here on the spot shrinks no further.</summary>
    public float MaxHeight { get; set; } = 2f;

    protected override void Awake()
    {
        _mark = SceneObject.GetComponent<GroundMark>();
        (_radius, _alpha) = (_mark?.Radius ?? 0f, _mark?.Alpha ?? 0f);
    }

    protected override void LateUpdate()
    {
        if (_mark != null)
        {
            var height = Math.Clamp((Transform.Position.Y - GroundY) / MaxHeight, 0f, 1f);
            _mark.Radius = _radius * float.Lerp(1f, MinScale, height);
            _mark.Alpha = _alpha * float.Lerp(1f, MinOpacity, height);
        }
    }
}
