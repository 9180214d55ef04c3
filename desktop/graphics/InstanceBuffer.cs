using Raylib_cs;

namespace Sixaside.Graphics;

/// <summary>Draws many rectangles with one call. Each is one <typeparamref name="T"/>; the vertex shader makes its corners.</summary>
internal sealed unsafe class InstanceBuffer<T>
    where T : unmanaged
{
    private const int CornersEach = 6;
    private const int Capacity = 1024;

    private readonly uint _array = Rlgl.LoadVertexArray();
    private readonly uint _buffer;

    /// <param name="fields">The members in their order: four floats each, a single one, or a colour.</param>
    public InstanceBuffer(params ReadOnlySpan<InstanceField> fields)
    {
        Rlgl.EnableVertexArray(_array);
        _buffer = Rlgl.LoadVertexBuffer(null, Capacity * sizeof(T), true);
        var offset = 0;
        for (var i = 0; i < fields.Length; i++)
        {
            var isColor = fields[i] == InstanceField.Color;
            var count = fields[i] == InstanceField.Float ? 1 : 4;
            Rlgl.SetVertexAttribute((uint)i, count, isColor ? Rlgl.UNSIGNED_BYTE : Rlgl.FLOAT, isColor, sizeof(T), offset);
            Rlgl.EnableVertexAttribute((uint)i);
            Rlgl.SetVertexAttributeDivisor((uint)i, 1);
            offset += isColor ? sizeof(Color) : count * sizeof(float);
        }

        Rlgl.DisableVertexArray();
    }

    /// <summary>Leaves no shader set: raylib sets its own with the next thing that it draws.</summary>
    public void Draw(ShaderProgram program, ReadOnlySpan<T> instances)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableShader(program.Shader.Id);
        Rlgl.EnableVertexArray(_array);
        while (!instances.IsEmpty)
        {
            var part = instances[..Math.Min(instances.Length, Capacity)];
            fixed (T* data = part)
            {
                Rlgl.UpdateVertexBuffer(_buffer, data, part.Length * sizeof(T), 0);
            }

            Rlgl.DrawVertexArrayInstanced(0, CornersEach, part.Length);
            instances = instances[part.Length..];
        }

        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
    }
}

internal enum InstanceField
{
    Floats,
    Float,
    Color,
}
