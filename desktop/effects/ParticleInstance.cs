using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Sixaside.Graphics;

namespace Sixaside.Effects;

/// <summary>One particle as the graphics card gets it; the shader "particle" explains the numbers.</summary>
[StructLayout(LayoutKind.Sequential)]
internal record struct ParticleInstance
{
    public Vector4 Place;
    public Vector4 Form;
    public Color Color;

    /// <param name="particle">What is to be seen.</param>
    /// <param name="place">Where, in the space of the picture.</param>
    /// <param name="size">In the same space.</param>
    public ParticleInstance(in Particle particle, Vector3 place, float size)
    {
        Place = new Vector4(place, size);
        Form = new Vector4((int)particle.Shape, MathF.Cos(particle.Turn), MathF.Sin(particle.Turn), particle.Width);
        Color = particle.Color.ToRaylib();
    }

    public static InstanceBuffer<ParticleInstance> CreateBuffer() => new(InstanceField.Floats, InstanceField.Floats, InstanceField.Color);
}
