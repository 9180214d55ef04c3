using Newtonsoft.Json.Linq;
using Scene.Assets;

namespace Client.Features.Lobby.Identity;

public enum FlagComponentType
{
    Wing = 0,
    Flag = 1,
    Icon = 2,
}

/// <summary>
/// What flags are put together from. "feathers:shield-halves:star:4" has feathers for wings, a body, an icon and the colours of palette 4.
/// </summary>
public sealed class FlagComponentsDataSO : IAsset<FlagComponentsDataSO>
{
    public const string AssetName = "flags";

    // By their type, which is also their order in a signature.
    private readonly string[][] _components;
    private readonly int _palettes;

    private FlagComponentsDataSO(string[][] components, int palettes) => (_components, _palettes) = (components, palettes);

    public static string Folder => "flags";

    public static string Extension => ".json";

    public static FlagComponentsDataSO Read(AssetFile file)
    {
        var content = JObject.Parse(file.ReadText());
        return new([NamesOf("wings"), NamesOf("flags"), NamesOf("icons")], content["palettes"]!.Count());

        string[] NamesOf(string kind) => [.. ((JObject)content[kind]!).Properties().Select(component => component.Name)];
    }

    public string GenerateRandomFlagSignature(Random random) =>
        string.Join(':', Enum.GetValues<FlagComponentType>().Select(type => GetRandomComponent(type, random)).Append($"{random.Next(_palettes)}"));

    public string GetRandomComponent(FlagComponentType type, Random random) => _components[(int)type][random.Next(_components[(int)type].Length)];

    public bool HasFlagComponent(string componentName) => Array.Exists(_components, names => names.Contains(componentName));

    /// <summary>Whether all parts of a flag exist, each in its place.</summary>
    public bool IsFlagSignatureValid(string? flagSignature) =>
        flagSignature?.Split(':') is [.. var names, var palette]
        && names.Length == _components.Length
        && names.Zip(_components).All(pair => pair.Second.Contains(pair.First))
        && int.TryParse(palette, out var index)
        && index >= 0 && index < _palettes;
}
