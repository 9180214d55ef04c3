using Newtonsoft.Json.Linq;
using Scene;
using Scene.Animation;
using Scene.Assets;
using Scene.Rendering;

namespace Sixaside.Samples;

/// <summary>Two teams of invented athletes, for samples.</summary>
internal static class SampleAthletes
{
    private static readonly string[] Skins = ["#F1C2A0", "#D6966E", "#A06646", "#684030"];
    private static readonly string[] HairColors = ["#281A22", "#5C3422", "#ECB250", "#EC543C", "#3CC8BE"];
    private static readonly string[] Hairs = ["hair_crop", "hair_quiff", "hair_mohawk", "hair_afro", "hair_bun", "hair_tail"];
    private static readonly string[] Shoes = ["#3CF0DC", "#FFFFFF", "#FF6EC8"];
    private static readonly int[] Numbers = [1, 4, 7, 8, 9, 10];

    public static Dictionary<string, ClipInfo> ReadClips()
    {
        var file = JObject.Parse(File.ReadAllText(Path.Combine(AssetStore.Shared.Root, "models", "athlete.clips.json")));
        return file.Properties().ToDictionary(clip => clip.Name, clip => new ClipInfo(
            clip.Name,
            (float)clip.Value["seconds"]!,
            (bool?)clip.Value["loops"] ?? false,
            (float?)clip.Value.SelectToken("contact.time"),
            (float?)clip.Value["speed"] ?? 0f));
    }

    public static FigureLook Look(int index)
    {
        var (isHome, isKeeper, dice) = (index < 6, index % 6 == 0, (index * 7) + 3);
        var shirt = isKeeper ? (isHome ? "#46DC78" : "#FF8C28") : isHome ? "#FF4858" : "#FFC628";
        return new FigureLook
        {
            Skin = Color.Parse(Skins[dice % Skins.Length]),
            HairColor = Color.Parse(HairColors[dice % HairColors.Length]),
            Hair = Hairs[((index * 5) + 1) % Hairs.Length],
            Number = Numbers[index % 6],
            Height = 1.05f + (dice % 5 * 0.035f),
            Build = (dice % 3) - 1f,
            Shirt = Color.Parse(shirt),
            Trim = Color.Parse(isHome ? "#FFF6E2" : "#00B2B2"),
            Shorts = Color.Parse(isHome ? "#FFF6E2" : "#183A5C"),
            Socks = Color.Parse(isHome ? "#FF4858" : "#FFC628"),
            Shoes = Color.Parse(Shoes[dice % Shoes.Length]),
            Hands = isKeeper ? Color.White : Color.Clear,
        };
    }
}
