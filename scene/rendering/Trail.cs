/*
 * Keeps a queue of timed positions of the object. Each late update first drops from the front what
 * is older than Seconds, then adds the current place at the back.
 */
using System.Numerics;
using Scene.Objects;

namespace Scene.Rendering;

/// <summary>A ribbon along the last places of its object.</summary>
public sealed class Trail : Component
{
    private readonly Queue<(double Time, Vector3 Place)> _points = new();

    public float Seconds { get; set; } = 0.25f;

    public float Width { get; set; } = 0.2f;

    public Color Color { get; set; } = Color.White;

    public bool IsEmitting { get; set; } = true;

    /// <summary>The oldest first.</summary>
    public IReadOnlyCollection<(double Time, Vector3 Place)> Points => _points;

    public void Clear() => _points.Clear();

    protected override void OnDisable() => Clear();

    protected override void LateUpdate()
    {
        var now = World.Time.Elapsed;
        // The front is the oldest, so the loop stops at the first point still young enough.
        while (_points.TryPeek(out var oldest) && oldest.Time < now - Seconds)
        {
            _points.Dequeue();
        }

        // Old points expire above even without emission, so the ribbon runs out instead of
        // freezing.
        if (IsEmitting)
        {
            _points.Enqueue((now, Transform.Position));
        }
    }
}
