using System.Numerics;
using System.Runtime.InteropServices;
using Raylib_cs;
using Scene.Rendering;
using Sixaside.Drawing;
using Sixaside.Graphics;

namespace Sixaside.Effects;

/// <summary>Paints marks flat on the ground: rings, arrows, soft shadows.</summary>
internal sealed class MarkPainter
{
    private readonly ShaderProgram _program = new("mark.vert", "mark.frag");
    private readonly InstanceBuffer<Instance> _buffer = new(InstanceField.Floats, InstanceField.Floats, InstanceField.Color);
    private readonly List<Instance> _instances = [];

    /// <summary>Called after the ground and all that stands on it are drawn.</summary>
    public void Draw(IEnumerable<GroundMark> marks, Motion motion, in View view)
    {
        foreach (var mark in marks)
        {
            var placement = motion.Of(mark);
            var (place, ahead) = (placement.Position.ToPicture(), Vector3.Transform(Vector3.UnitZ, placement.Rotation).ToPicture());
            var heading = new Vector2(ahead.X, ahead.Z);
            heading = heading.LengthSquared() > 1e-6f ? Vector2.Normalize(heading) : -Vector2.UnitY;
            _instances.Add(new Instance
            {
                Place = new Vector4(place.X, place.Z, heading.X, heading.Y),
                Form = new Vector4((int)mark.Shape, mark.Radius * placement.Scale, mark.Width, mark.Depth),
                Color = mark.Color.Faded(mark.Alpha).ToRaylib(),
            });
        }

        Rlgl.DisableDepthMask();
        _program.Set("view", view.Matrix);
        _buffer.Draw(_program, CollectionsMarshal.AsSpan(_instances));
        Rlgl.EnableDepthMask();
        _instances.Clear();
    }

    [StructLayout(LayoutKind.Sequential)]
    private struct Instance
    {
        public Vector4 Place;
        public Vector4 Form;
        public Raylib_cs.Color Color;
    }
}
