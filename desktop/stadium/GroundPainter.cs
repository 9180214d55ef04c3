using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Sixaside.Graphics;

namespace Sixaside.Stadium;

/// <summary>
/// Draws the painted ground in full light, and once more where a shadow falls on it: only there is the shader with shadows needed.
/// </summary>
internal sealed class GroundPainter(GroundPaint paint)
{
    // In units. What lies on the ground must not sink into it.
    private const float ShadowHeight = 0.002f;

    private readonly ShaderProgram _lit = new("ground.vert", "ground.frag");
    private readonly ShaderProgram _shaded = new("ground.vert", "shade.frag");
    private readonly InstanceBuffer<Vector4> _buffer = new(InstanceField.Floats);

    public ShadowMap Shadows { get; } = new();

    /// <param name="hue">How far its paint is turned round the circle of colours, 0 to 1.</param>
    public void Draw(in View view, float hue)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(Vector3.One), -hue * MathF.Tau);
        foreach (var shader in (ReadOnlySpan<ShaderProgram>)[_lit, _shaded])
        {
            shader.Set("view", view.Matrix);
            shader.Set("size", GroundPaint.Size);
            shader.Set("hue", Vector3.Transform(Vector3.UnitX, turn));
        }

        var half = GroundPaint.Size / 2f;
        _lit.Set("area", new Vector4(0f, 0f, half.X, half.Y));
        Draw(_lit, [new Vector4(-half, half.X, half.Y)]);
    }

    /// <summary>Called after the figures: drawing from the shadows waits until these are painted.</summary>
    public void DrawShadows()
    {
        if (Shadows.Places.Count == 0)
        {
            return;
        }

        _shaded.Set("area", Shadows.Area);
        _shaded.Set("height", ShadowHeight);
        _shaded.Set("texture1", 1);
        Rlgl.ActiveTextureSlot(1);
        Rlgl.EnableTexture(Shadows.Texture.Id);
        Draw(_shaded, CollectionsMarshal.AsSpan(Shadows.Places));
        Rlgl.ActiveTextureSlot(1);
        Rlgl.DisableTexture();
        Rlgl.ActiveTextureSlot(0);
    }

    private void Draw(ShaderProgram shader, ReadOnlySpan<Vector4> places)
    {
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(paint.Texture.Id);
        _buffer.Draw(shader, places);
        Rlgl.DisableTexture();
    }
}
