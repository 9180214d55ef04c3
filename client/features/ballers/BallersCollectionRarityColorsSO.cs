using Client.Features.Athletes;
using Client.Ui.Toolkit;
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
        [.. file.ReadJson<Table>().RarityColors.Select(row => new RarityToColors(row.Rarity, Theme.Shared.Color(row.UITextColor)))]);

    public RarityToColors GetRarityColors(AthleteRarity rarity) =>
        RarityColors.FirstOrDefault(colors => colors.Rarity == rarity) ?? new RarityToColors(rarity, Color.White);

    private sealed record Table(IReadOnlyList<Row> RarityColors);

    private sealed record Row(AthleteRarity Rarity, string UITextColor);
}

public sealed record RarityToColors(AthleteRarity Rarity, Color UITextColor)
{
    /// <summary>The rarity's name in its colour.</summary>
    public string ColoredName => $"<color=#{UITextColor.ToHex()}>{Rarity}</color>";
}
