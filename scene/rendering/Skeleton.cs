using System.Buffers.Binary;
using System.Numerics;
using System.Text;
using Newtonsoft.Json.Linq;
using Scene.Animation;
using Scene.Assets;

namespace Scene.Rendering;

/// <summary>The joints and clips of a model, read from its GLB file. It knows nothing of triangles.</summary>
public sealed class Skeleton : IAsset<Skeleton>
{
    private const uint Magic = 0x46546C67;

    private readonly Dictionary<string, int> _joints = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Clip> _clips = new(StringComparer.Ordinal);
    private readonly Node[] _nodes;

    private Skeleton(string file, JObject document, ReadOnlyMemory<byte> data)
    {
        var nodes = (JArray)document["nodes"]!;
        _nodes = new Node[nodes.Count];
        for (var i = 0; i < nodes.Count; i++)
        {
            var node = nodes[i];
            var (place, scale) = (ReadVector(node["translation"], Vector3.Zero), ReadVector(node["scale"], Vector3.One));
            _nodes[i] = new Node(-1, place, ReadRotation(node["rotation"]), scale);
            _joints.TryAdd((string?)node["name"] ?? $"node {i}", i);
        }

        for (var i = 0; i < nodes.Count; i++)
        {
            foreach (var child in nodes[i]["children"] ?? new JArray())
            {
                var index = (int)child;
                _nodes[index] = _nodes[index] with { Parent = i };
            }
        }

        foreach (var animation in document["animations"] ?? new JArray())
        {
            var clip = new Clip(_nodes.Length);
            foreach (var channel in animation["channels"]!)
            {
                var sampler = animation["samplers"]![(int)channel["sampler"]!]!;
                var times = ReadFloats(file, document, data, (int)sampler["input"]!);
                var values = ReadFloats(file, document, data, (int)sampler["output"]!);
                clip.Add((int)channel["target"]!["node"]!, (string)channel["target"]!["path"]!, times, values);
            }

            _clips[(string)animation["name"]!] = clip;
        }
    }

    public static string Folder => "models";

    public static string Extension => ".glb";

    public static Skeleton Read(AssetFile file) => Read(file.ShortPath, file.ReadBytes());

    public static Skeleton Read(string file, ReadOnlyMemory<byte> content)
    {
        try
        {
            var span = content.Span;
            if (BinaryPrimitives.ReadUInt32LittleEndian(span) != Magic)
            {
                throw new ContentException(file, 0, "This is no GLB file.");
            }

            var textLength = BinaryPrimitives.ReadInt32LittleEndian(span[12..]);
            var document = JObject.Parse(Encoding.UTF8.GetString(span.Slice(20, textLength)));
            return new Skeleton(file, document, content[(20 + textLength + 8)..]);
        }
        catch (Exception failure) when (failure is not ContentException)
        {
            throw new ContentException(file, 0, $"The model cannot be read: {failure.Message}", failure);
        }
    }

    public float Length(string clip) => _clips.TryGetValue(clip, out var found) ? found.Length : 0f;

    public bool HasJoint(string name) => _joints.ContainsKey(name);

    /// <summary>Where a joint is in a pose, seen from a figure of normal height that looks along z.</summary>
    public Vector3 Joint(ClipPose pose, string name)
    {
        var (clip, time) = Find(pose);
        var place = Vector3.Zero;
        for (var i = _joints[name]; i >= 0; i = _nodes[i].Parent)
        {
            var joint = clip?.At(i, _nodes[i], time) ?? _nodes[i];
            place = joint.Position + Vector3.Transform(place * joint.Scale, joint.Rotation);
        }

        // The model's own space is right-handed, the game's is not.
        return place with { X = -place.X };
    }

    /// <summary>A joint's number, or -1 for one that the model lacks.</summary>
    public int IndexOf(string joint) => _joints.GetValueOrDefault(joint, -1);

    /// <summary>How joints stand in a pose, each seen from its parent, in the model's own right-handed space.</summary>
    public void Sample(ClipPose pose, ReadOnlySpan<int> joints, Span<JointPose> into)
    {
        var (clip, time) = Find(pose);
        for (var i = 0; i < joints.Length; i++)
        {
            var joint = clip?.At(joints[i], _nodes[joints[i]], time) ?? _nodes[joints[i]];
            into[i] = new JointPose(joint.Position, joint.Rotation);
        }
    }

    private (Clip? Clip, float Time) Find(ClipPose pose)
    {
        var clip = pose.Clip is null ? null : _clips.GetValueOrDefault(pose.Clip);
        if (clip is null)
        {
            return (null, 0f);
        }

        var isRepeated = pose.Loops && clip.Length > 0f;
        return (clip, isRepeated ? pose.Time - (MathF.Floor(pose.Time / clip.Length) * clip.Length) : pose.Time);
    }

    private static Vector3 ReadVector(JToken? value, Vector3 otherwise) =>
        value is null ? otherwise : new Vector3((float)value[0]!, (float)value[1]!, (float)value[2]!);

    private static Quaternion ReadRotation(JToken? value) =>
        value is null ? Quaternion.Identity : new Quaternion((float)value[0]!, (float)value[1]!, (float)value[2]!, (float)value[3]!);

    private static float[] ReadFloats(string file, JObject document, ReadOnlyMemory<byte> data, int index)
    {
        const int Float = 5126;
        var accessor = document["accessors"]![index]!;
        if ((int)accessor["componentType"]! != Float)
        {
            throw new ContentException(file, 0, "Clips must be stored as floats.");
        }

        var view = document["bufferViews"]![(int)accessor["bufferView"]!]!;
        var start = ((int?)view["byteOffset"] ?? 0) + ((int?)accessor["byteOffset"] ?? 0);
        var parts = (string)accessor["type"]! switch
        {
            "SCALAR" => 1,
            "VEC3" => 3,
            "VEC4" => 4,
            var type => throw new ContentException(file, 0, $"Unknown data {type}."),
        };
        var values = new float[(int)accessor["count"]! * parts];
        for (var i = 0; i < values.Length; i++)
        {
            values[i] = BinaryPrimitives.ReadSingleLittleEndian(data.Span[(start + (i * sizeof(float)))..]);
        }

        return values;
    }

    private readonly record struct Node(int Parent, Vector3 Position, Quaternion Rotation, Vector3 Scale);

    private sealed class Clip(int joints)
    {
        private readonly Channel?[] _positions = new Channel?[joints];
        private readonly Channel?[] _rotations = new Channel?[joints];
        private readonly Channel?[] _scales = new Channel?[joints];

        public float Length { get; private set; }

        public void Add(int joint, string path, float[] times, float[] values)
        {
            var channel = new Channel(times, values);
            Length = Math.Max(Length, times[^1]);
            (path switch { "translation" => _positions, "rotation" => _rotations, _ => _scales })[joint] = channel;
        }

        public Node At(int index, Node rest, float time) => rest with
        {
            Position = _positions[index]?.Vector(time) ?? rest.Position,
            Rotation = _rotations[index]?.Rotation(time) ?? rest.Rotation,
            Scale = _scales[index]?.Vector(time) ?? rest.Scale,
        };
    }

    private sealed record Channel(float[] Times, float[] Values)
    {
        public Vector3 Vector(float time)
        {
            var (from, to, weight) = Place(time);
            return Vector3.Lerp(new(Values.AsSpan(from * 3, 3)), new(Values.AsSpan(to * 3, 3)), weight);
        }

        public Quaternion Rotation(float time)
        {
            var (from, to, weight) = Place(time);
            return Quaternion.Slerp(At(from), At(to), weight);

            Quaternion At(int key) => new(Values[key * 4], Values[(key * 4) + 1], Values[(key * 4) + 2], Values[(key * 4) + 3]);
        }

        private (int From, int To, float Weight) Place(float time)
        {
            var next = Array.BinarySearch(Times, time);
            next = next < 0 ? ~next : next;
            if (next <= 0 || next >= Times.Length)
            {
                var end = Math.Clamp(next, 0, Times.Length - 1);
                return (end, end, 0f);
            }

            return (next - 1, next, (time - Times[next - 1]) / (Times[next] - Times[next - 1]));
        }
    }
}
