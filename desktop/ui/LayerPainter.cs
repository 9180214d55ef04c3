using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Scene.Layout;
using Sixaside.Effects;
using Sixaside.Graphics;

namespace Sixaside.Ui;

/// <summary>Draws the layers of a screen, each with one call.</summary>
internal sealed class LayerPainter
{
    private readonly InstanceBuffer<ShapeInstance> _shapeBuffer = new(
        InstanceField.Floats, InstanceField.Floats, InstanceField.Floats, InstanceField.Floats, InstanceField.Floats,
        InstanceField.Color, InstanceField.Color, InstanceField.Color, InstanceField.Color, InstanceField.Floats);

    private readonly InstanceBuffer<SpriteInstance> _spriteBuffer = new(
        InstanceField.Floats, InstanceField.Floats, InstanceField.Floats, InstanceField.Color, InstanceField.Floats, InstanceField.Float);

    private readonly InstanceBuffer<ParticleInstance> _particleBuffer = ParticleInstance.CreateBuffer();

    private readonly ShaderProgram _shapes = new("shape.vert", "shape.frag");
    private readonly ShaderProgram _sprites = new("sprite.vert", "sprite.frag");
    private readonly ShaderProgram _particles = new("particle.vert", "particle.frag");

    public void Draw(LayerStack stack, Vector2 window)
    {
        Rlgl.DisableBackfaceCulling();
        foreach (var layer in stack.Layers)
        {
            switch (layer.Kind)
            {
                case LayerKind.Shapes:
                    SetWindow(_shapes, window);
                    _shapeBuffer.Draw(_shapes, CollectionsMarshal.AsSpan(layer.Shapes));
                    break;
                case LayerKind.Sprites:
                    DrawSprites(layer, window);
                    break;
                case LayerKind.Particles:
                    DrawParticles(layer, window);
                    break;
            }
        }

        Rlgl.EnableBackfaceCulling();
    }

    private static void SetWindow(ShaderProgram program, Vector2 window)
    {
        program.Set("window", window);
        program.Set("fadeLength", Mask.FadeLength * PowerfulCanvasScaler.Fit(window));
    }

    private void DrawSprites(Layer layer, Vector2 window)
    {
        SetWindow(_sprites, window);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(layer.Texture);
        _spriteBuffer.Draw(_sprites, CollectionsMarshal.AsSpan(layer.Sprites));
        Rlgl.DisableTexture();
    }

    /// <summary>With the window's pixels in the place of a world.</summary>
    private void DrawParticles(Layer layer, Vector2 window)
    {
        _particles.Set("view", Matrix4x4.CreateScale(2f / window.X, -2f / window.Y, 1f) * Matrix4x4.CreateTranslation(-1f, 1f, 0f));
        _particles.Set("right", Vector3.UnitX);
        _particles.Set("up", -Vector3.UnitY);
        _particleBuffer.Draw(_particles, CollectionsMarshal.AsSpan(layer.Particles));
    }
}
