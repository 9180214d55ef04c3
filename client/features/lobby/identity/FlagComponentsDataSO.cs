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

    private readonly int _palettes;

    private FlagComponentsDataSO(JObject content)
    {
        (Wings, Flags, Icons) = (NamesOf("wings"), NamesOf("flags"), NamesOf("icons"));
        (HomeFlag, AwayFlag) = ((string)content["homeFlag"]!, (string)content["awayFlag"]!);
        _palettes = content["palettes"]!.Count();

        string[] NamesOf(string kind) => [.. ((JObject)content[kind]!).Properties().Select(component => component.Name)];
    }

    public static string Folder => "flags";

    public static string Extension => ".json";

    public IReadOnlyList<string> Wings { get; }

    public IReadOnlyList<string> Flags { get; }

    public IReadOnlyList<string> Icons { get; }

    /// <summary>What the player has before choosing one.</summary>
    public string HomeFlag { get; }

    /// <summary>For rivals without a flag.</summary>
    public string AwayFlag { get; }

    // In their order in a signature.
    private IReadOnlyList<string>[] Components => [Wings, Flags, Icons];

    public static FlagComponentsDataSO Read(AssetFile file) => new(file.ReadJson<JObject>());

    public string GenerateRandomFlagSignature(Random random)
    {
        var names = Array.ConvertAll(Enum.GetValues<FlagComponentType>(), type => GetRandomComponent(type, random));
        return $"{string.Join(':', names)}:{random.Next(_palettes)}";
    }

    public string GetRandomComponent(FlagComponentType type, Random random)
    {
        var names = Components[(int)type];
        return names[random.Next(names.Count)];
    }

    /// <summary>Whether all parts of a flag exist, each in its place.</summary>
    public bool IsFlagSignatureValid(string? flagSignature) =>
        flagSignature?.Split(':') is [.. var names, var palette]
        && names.Length == Components.Length
        && names.Zip(Components).All(pair => pair.Second.Contains(pair.First))
        && int.TryParse(palette, out var index)
        && index >= 0 && index < _palettes;
}
