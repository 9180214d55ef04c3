using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scene;
using Scene.Assets;
using Scene.Rendering;

namespace Client.Features.Athletes;

/// <summary>What the athletes of the game and their skins look like, without a kit.</summary>
public sealed class AthleteLooks : IAsset<AthleteLooks>
{
    /// <summary>The table that also tells the server who there is.</summary>
    public const string AssetName = "athletes";

    private readonly Dictionary<string, FigureLook> _looks = new(StringComparer.Ordinal);
    private readonly Dictionary<string, string> _names = new(StringComparer.Ordinal);

    private AthleteLooks(JObject table)
    {
        foreach (var athlete in table["athletes"]!)
        {
            var look = Read(new FigureLook(), athlete["look"]);
            _looks.Add((string)athlete["id"]!, look);
            _names.Add((string)athlete["id"]!, (string)athlete["name"]!);
            foreach (var skin in athlete["skins"] ?? new JArray())
            {
                _looks.Add((string)skin["id"]!, Read(look, skin["look"]));
            }
        }
    }

    public static string Folder => "game";

    public static string Extension => ".json";

    public static AthleteLooks Read(AssetFile file)
    {
        try
        {
            return new AthleteLooks(JObject.Parse(file.ReadText()));
        }
        catch (Exception failure) when (failure is JsonException or FormatException or ArgumentException)
        {
            throw new ContentException(file.ShortPath, 0, failure.Message, failure);
        }
    }

    /// <summary>The look of an athlete or skin; somebody unknown looks like anybody.</summary>
    public FigureLook Get(string? id) => _looks.GetValueOrDefault(id ?? string.Empty) ?? new FigureLook();

    public string NameOf(string id) => _names.GetValueOrDefault(id, string.Empty);

    /// <summary>What is not said stays as it is: a skin changes only parts of its athlete.</summary>
    private static FigureLook Read(FigureLook look, JToken? changes) => look with
    {
        Hair = (string?)changes?["hair"] ?? look.Hair,
        HairColor = Paint(changes?["hairColor"], look.HairColor),
        Skin = Paint(changes?["skin"], look.Skin),
        Shoes = Paint(changes?["shoes"], look.Shoes),
        Height = (float?)changes?["height"] ?? look.Height,
        Build = (float?)changes?["build"] ?? look.Build,
        Number = (int?)changes?["number"] ?? look.Number,
    };

    private static Color Paint(JToken? text, Color otherwise) => text is null ? otherwise : Color.Parse((string)text!);
}
