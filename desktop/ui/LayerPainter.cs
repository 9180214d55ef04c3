using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Sixaside.Graphics;

namespace Sixaside.Ui;

/// <summary>Draws the layers of a screen, each with one call.</summary>
internal sealed class LayerPainter
{
    private readonly InstanceBuffer<ShapeInstance> _shapeBuffer = new(
        InstanceField.Floats, InstanceField.Floats, InstanceField.Floats, InstanceField.Floats, InstanceField.Floats,
        InstanceField.Color, InstanceField.Color, InstanceField.Color, InstanceField.Color);

    private readonly InstanceBuffer<SpriteInstance> _spriteBuffer = new(
        InstanceField.Floats, InstanceField.Floats, InstanceField.Floats, InstanceField.Color, InstanceField.Floats);

    private readonly ShaderProgram _shapes = new("shape.vert", "shape.frag");
    private readonly ShaderProgram _sprites = new("sprite.vert", "sprite.frag");
    private readonly ShaderProgram _radial = new("sprite.vert", "radial.frag");

    public void Draw(LayerStack stack, Vector2 window)
    {
        Rlgl.DisableBackfaceCulling();
        foreach (var layer in stack.Layers)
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
        }

        Rlgl.EnableBackfaceCulling();
    }
}
