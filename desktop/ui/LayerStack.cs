using System.Numerics;
using System.Runtime.InteropServices;
using Sixaside.Effects;

namespace Sixaside.Ui;

/// <summary>
/// Collects a screen in few layers. What comes later lies above what it touches; things that do not touch may change places, so the labels
/// of twenty buttons become one layer.
/// </summary>
internal sealed class LayerStack
{
    private readonly List<Layer> _layers = [];
    private int _used;

    /// <summary>The lowest first.</summary>
    public ReadOnlySpan<Layer> Layers => CollectionsMarshal.AsSpan(_layers)[.._used];

    public void Add(in ShapeInstance shape) => Find(LayerKind.Shapes, 0, Bounds(shape.Area, shape.Pivot)).Shapes.Add(shape);

    /// <summary>Sprites that belong together, such as the letters of a text, keep their order.</summary>
    public void Add(ReadOnlySpan<SpriteInstance> sprites, uint texture)
    {
        if (sprites.IsEmpty)
        {
            return;
        }

        var bounds = Bounds(sprites[0].Area, sprites[0].Pivot);
        foreach (var sprite in sprites[1..])
        {
            var other = Bounds(sprite.Area, sprite.Pivot);
            bounds = new Vector4(
                MathF.Min(bounds.X, other.X), MathF.Min(bounds.Y, other.Y), MathF.Max(bounds.Z, other.Z), MathF.Max(bounds.W, other.W));
        }

        Find(LayerKind.Sprites, texture, bounds).Sprites.AddRange(sprites);
    }

    /// <param name="particles">Their places are pixels of the window.</param>
    /// <param name="reach">The rectangle that holds them all: left, top, right, bottom.</param>
    public void Add(ReadOnlySpan<ParticleInstance> particles, Vector4 reach)
    {
        if (!particles.IsEmpty)
        {
            Find(LayerKind.Particles, 0, reach).Particles.AddRange(particles);
        }
    }

    public void Clear()
    {
        foreach (var layer in Layers)
        {
            layer.Clear();
        }

        _used = 0;
    }

    private static Vector4 Bounds(Vector4 area, Vector4 pivot)
    {
        if (pivot.W == 0f)
        {
            return area + new Vector4(pivot.X, pivot.Y, pivot.X, pivot.Y);
        }

        // Turned: a square around the farthest corner holds it all.
        var reach = new Vector2(MathF.Max(MathF.Abs(area.X), MathF.Abs(area.Z)), MathF.Max(MathF.Abs(area.Y), MathF.Abs(area.W))).Length();
        return new Vector4(pivot.X - reach, pivot.Y - reach, pivot.X + reach, pivot.Y + reach);
    }

    /// <summary>The lowest layer of that kind with nothing above it that the new thing would touch.</summary>
    private Layer Find(LayerKind kind, uint texture, Vector4 bounds)
    {
        Layer? found = null;
        for (var i = _used - 1; i >= 0; i--)
        {
            var layer = _layers[i];
            if (layer.Kind == kind && layer.Texture == texture)
            {
                found = layer;
            }

            if (layer.Touches(bounds))
            {
                break;
            }
        }

        if (found is null)
        {
            if (_used == _layers.Count)
            {
                _layers.Add(new Layer());
            }

            found = _layers[_used++];
            (found.Kind, found.Texture) = (kind, texture);
        }

        found.Bounds.Add(bounds);
        return found;
    }
}
