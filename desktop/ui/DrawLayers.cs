using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Sixaside.Graphics;

namespace Sixaside.Ui;

/// <summary>
/// Collects a screen and draws it with few calls. What comes later lies above what it touches; things that do not touch may change
/// places, so the labels of twenty buttons become one call.
/// </summary>
internal sealed class DrawLayers
{
    private readonly InstanceBuffer<ShapeInstance> _shapeBuffer = new(
        InstanceField.Floats, InstanceField.Floats, InstanceField.Floats, InstanceField.Floats, InstanceField.Floats,
        InstanceField.Color, InstanceField.Color, InstanceField.Color, InstanceField.Color);

    private readonly InstanceBuffer<SpriteInstance> _spriteBuffer = new(
        InstanceField.Floats, InstanceField.Floats, InstanceField.Floats, InstanceField.Color, InstanceField.Floats);

    private readonly ShaderProgram _shapes = new("shape.vert", "shape.frag");
    private readonly ShaderProgram _sprites = new("sprite.vert", "sprite.frag");
    private readonly ShaderProgram _radial = new("sprite.vert", "radial.frag");
    private readonly List<Layer> _layers = [];
    private int _used;

    /// <summary>How many calls the last screen took.</summary>
    public int Calls { get; private set; }

    public void Add(in ShapeInstance shape) => Find(LayerKind.Shapes, 0, Bounds(shape.Area, shape.Pivot)).Shapes.Add(shape);

    /// <summary>Sprites that belong together, such as the letters of a text, keep their order.</summary>
    public void Add(ReadOnlySpan<SpriteInstance> sprites, uint texture, bool isRadial = false)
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

        Find(isRadial ? LayerKind.Radial : LayerKind.Sprites, texture, bounds).Sprites.AddRange(sprites);
    }

    /// <summary>Draws everything that was added, and forgets it.</summary>
    public void Draw(Vector2 window)
    {
        Rlgl.DisableBackfaceCulling();
        foreach (var layer in CollectionsMarshal.AsSpan(_layers)[.._used])
        {
            var program = layer.Kind switch { LayerKind.Shapes => _shapes, LayerKind.Radial => _radial, _ => _sprites };
            program.Set("window", window);
            if (layer.Kind == LayerKind.Shapes)
            {
                _shapeBuffer.Draw(program, CollectionsMarshal.AsSpan(layer.Shapes));
            }
            else
            {
                Rlgl.ActiveTextureSlot(0);
                Rlgl.EnableTexture(layer.Texture);
                _spriteBuffer.Draw(program, CollectionsMarshal.AsSpan(layer.Sprites));
                Rlgl.DisableTexture();
            }

            layer.Clear();
        }

        Rlgl.EnableBackfaceCulling();
        (Calls, _used) = (_used, 0);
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

    private enum LayerKind
    {
        Shapes,
        Sprites,
        Radial,
    }

    private sealed class Layer
    {
        public LayerKind Kind { get; set; }

        public uint Texture { get; set; }

        public List<ShapeInstance> Shapes { get; } = [];

        public List<SpriteInstance> Sprites { get; } = [];

        public List<Vector4> Bounds { get; } = [];

        public bool Touches(Vector4 bounds)
        {
            foreach (var other in CollectionsMarshal.AsSpan(Bounds))
            {
                if (bounds.X < other.Z && other.X < bounds.Z && bounds.Y < other.W && other.Y < bounds.W)
                {
                    return true;
                }
            }

            return false;
        }

        public void Clear()
        {
            Shapes.Clear();
            Sprites.Clear();
            Bounds.Clear();
        }
    }
}
