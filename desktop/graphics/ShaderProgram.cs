using System.Numerics;
using Raylib_cs;

namespace Sixaside.Graphics;

/// <summary>A shader of ours, built from the files in the folder "shaders", and its uniforms by name.</summary>
internal sealed unsafe class ShaderProgram
{
    private const string IncludeMark = "#include ";

    private readonly Dictionary<string, int> _locations = [];

    public ShaderProgram(string vertexFile, string fragmentFile)
    {
        Shader = Raylib.LoadShaderFromMemory(Read(vertexFile), Read(fragmentFile));
        if (!Raylib.IsShaderValid(Shader) || Shader.Id == Rlgl.GetShaderIdDefault())
        {
            throw new InvalidOperationException(
                $"The graphics driver refuses the shader {vertexFile} with {fragmentFile}; its reason stands above.");
        }
    }

    public Shader Shader { get; }

    public void Set(string name, int value) => Raylib.SetShaderValue(Shader, Location(name), value, ShaderUniformDataType.Int);

    public void Set(string name, float value) => Raylib.SetShaderValue(Shader, Location(name), value, ShaderUniformDataType.Float);

    public void Set(string name, Vector2 value) => Raylib.SetShaderValue(Shader, Location(name), value, ShaderUniformDataType.Vec2);

    public void Set(string name, Vector3 value) => Raylib.SetShaderValue(Shader, Location(name), value, ShaderUniformDataType.Vec3);

    public void Set(string name, Vector4 value) => Raylib.SetShaderValue(Shader, Location(name), value, ShaderUniformDataType.Vec4);

    /// <param name="value">In System.Numerics' order of memory; raylib has the other one.</param>
    public void Set(string name, Matrix4x4 value) => Raylib.SetShaderValueMatrix(Shader, Location(name), Matrix4x4.Transpose(value));

    public void Set(string name, ReadOnlySpan<Vector3> values)
    {
        fixed (Vector3* first = values)
        {
            Raylib.SetShaderValueV(Shader, Location(name), first, ShaderUniformDataType.Vec3, values.Length);
        }
    }

    private static string Read(string file)
    {
        using var stream = typeof(ShaderProgram).Assembly.GetManifestResourceStream(file)
            ?? throw new FileNotFoundException($"There is no shader {file}.");
        using var reader = new StreamReader(stream);
        var lines = reader.ReadToEnd().Split('\n')
            .Select(line => line.StartsWith(IncludeMark, StringComparison.Ordinal) ? Read(line[IncludeMark.Length..].Trim()) : line);
        return string.Join('\n', lines);
    }

    private int Location(string name)
    {
        if (!_locations.TryGetValue(name, out var location))
        {
            _locations.Add(name, location = Raylib.GetShaderLocation(Shader, name));
        }

        return location;
    }
}
