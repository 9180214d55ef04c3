using System.Numerics;
using Raylib_cs;
using Scene.Rendering;
using Sixaside.Graphics;

namespace Sixaside.Effects;

/// <summary>Draws ribbons behind what flies: they face the viewer, thin out and fade.</summary>
internal sealed class TrailPainter
{
    private readonly List<Vector3> _points = [];

    /// <param name="head">Where the object itself is drawn, between two steps.</param>
    public void Draw(Trail trail, Vector3 head, Vector3 eye)
    {
        _points.Clear();
        foreach (var (_, place) in trail.Points)
        {
            _points.Add(place.ToPicture());
        }

        // The newest point lies ahead of the picture.
        if (_points.Count < 3)
        {
            return;
        }

        _points[^1] = head.ToPicture();
        Rlgl.DisableBackfaceCulling();
        Rlgl.DisableDepthMask();
        Rlgl.Begin(DrawMode.Triangles);
        var (lastLeft, lastRight) = Edge(trail, 0, eye);
        for (var i = 1; i < _points.Count; i++)
        {
            var (left, right) = Edge(trail, i, eye);
            Corner(trail, lastLeft, i - 1);
            Corner(trail, lastRight, i - 1);
            Corner(trail, right, i);
            Corner(trail, lastLeft, i - 1);
            Corner(trail, right, i);
            Corner(trail, left, i);
            (lastLeft, lastRight) = (left, right);
        }

        Rlgl.End();
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableDepthMask();
        Rlgl.EnableBackfaceCulling();
    }

    private (Vector3 Left, Vector3 Right) Edge(Trail trail, int index, Vector3 eye)
    {
        var along = _points[Math.Min(index + 1, _points.Count - 1)] - _points[Math.Max(index - 1, 0)];
        var aside = Vector3.Cross(along, eye - _points[index]);
        aside = aside.LengthSquared() > 1e-8f ? Vector3.Normalize(aside) : Vector3.Zero;
        aside *= trail.Width / 2f * Age(index);
        return (_points[index] - aside, _points[index] + aside);
    }

    private void Corner(Trail trail, Vector3 place, int index)
    {
        var color = trail.Color.Faded(Age(index)).ToRaylib();
        Rlgl.Color4ub(color.R, color.G, color.B, color.A);
        Rlgl.Vertex3f(place.X, place.Y, place.Z);
    }

    // 0 at the tail, 1 at the head.
    private float Age(int index) => index / (_points.Count - 1f);
}
