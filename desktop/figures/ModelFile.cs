using System.Text.Json;

namespace Sixaside.Figures;

/// <summary>What a model file says in its own words and raylib forgets: the names of its meshes and the exact lengths of its clips.</summary>
internal sealed class ModelFile
{
    private const int HeaderBytes = 20;
    private const int LengthOffset = 12;

    private ModelFile(JsonElement root)
    {
        var meshes = root.GetProperty("meshes");
        foreach (var node in root.GetProperty("nodes").EnumerateArray())
        {
            // raylib makes one mesh of each primitive, in the order of the nodes.
            if (node.TryGetProperty("mesh", out var mesh))
            {
                var primitives = meshes[mesh.GetInt32()].GetProperty("primitives").GetArrayLength();
                MeshNames.AddRange(Enumerable.Repeat(node.GetProperty("name").GetString()!, primitives));
            }
        }

        var accessors = root.GetProperty("accessors");
        if (root.TryGetProperty("animations", out var animations))
        {
            ClipSeconds.AddRange(animations.EnumerateArray().Select(animation => animation.GetProperty("samplers").EnumerateArray()
                .Max(sampler => accessors[sampler.GetProperty("input").GetInt32()].GetProperty("max")[0].GetSingle())));
        }
    }

    public List<string> MeshNames { get; } = [];

    public List<float> ClipSeconds { get; } = [];

    public static ModelFile Read(string path)
    {
        var bytes = File.ReadAllBytes(path);
        if (bytes.Length < HeaderBytes || !bytes.AsSpan().StartsWith("glTF"u8))
        {
            throw new InvalidDataException($"{Path.GetFileName(path)} is no binary glTF model.");
        }

        var length = BitConverter.ToInt32(bytes, LengthOffset);
        if (length < 0 || length > bytes.Length - HeaderBytes)
        {
            throw new InvalidDataException($"{Path.GetFileName(path)} ends too early.");
        }

        using var json = JsonDocument.Parse(bytes.AsMemory(HeaderBytes, length));
        return new ModelFile(json.RootElement);
    }
}
