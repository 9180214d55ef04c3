using System.Numerics;
using System.Runtime.InteropServices;
using Sixaside.Effects;

namespace Sixaside.Ui;

internal enum LayerKind
{
    Shapes,
    Sprites,
    Particles,
}

/// <summary>Things of one kind that are drawn with one call.</summary>
internal sealed class Layer
{
    public LayerKind Kind { get; set; }

    public uint Texture { get; set; }

    public List<ShapeInstance> Shapes { get; } = [];

    public List<SpriteInstance> Sprites { get; } = [];

    public List<ParticleInstance> Particles { get; } = [];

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
        Particles.Clear();
        Bounds.Clear();
    }
}
