using Client.Core.Records;
using Client.Features.Athletes;
using Client.Ui.Toolkit;
using Newtonsoft.Json.Linq;
using Scene;
using Scene.Assets;
using Scene.Views;

namespace Client.Features.Ballers;

/// <summary>In which colour of the theme each rarity is written.</summary>
public sealed record BallersCollectionRarityColorsSO(IReadOnlyList<RarityToColors> RarityColors) : IAsset<BallersCollectionRarityColorsSO>
{
    public static string Folder => "game";

    public static string Extension => ".json";

    public static BallersCollectionRarityColorsSO Read(AssetFile file) => new(
    [
        .. JObject.Parse(file.ReadText())["rarityColors"]!.Select(row => new RarityToColors(
            row["rarity"]!.Read<AthleteRarity>(), Theme.Shared.Color((string)row["uiTextColor"]!))),
    ]);

    public RarityToColors GetRarityColors(AthleteRarity rarity) =>
        RarityColors.FirstOrDefault(colors => colors.Rarity == rarity) ?? new RarityToColors(rarity, Color.White);
}

public sealed record RarityToColors(AthleteRarity Rarity, Color UITextColor)
{
    /// <summary>The rarity's name in its colour.</summary>
    public string ColoredName => $"<color=#{UITextColor.ToHex()}>{Rarity}</color>";
}
