using Client.Ui.Widgets;

namespace Client.Features.Rewards;

/// <summary>Which currencies lie together in one heap, as values of a widget: there is a picture for each mixture.</summary>
internal static class HeapFields
{
    /// <param name="widget">Gets them.</param>
    /// <param name="heap">Several currencies, or a single one.</param>
    /// <param name="prefix">What the names begin with: "Has" makes "HasGemsAndEnergy".</param>
    public static void AddMixture(this WidgetData widget, PackedReward heap, string prefix)
    {
        var (e, x, g, b) = (
            heap.GetCurrency(CurrencyType.Energy) is not null,
            heap.GetCurrency(CurrencyType.AthleteXP) is not null,
            heap.GetCurrency(CurrencyType.Gem) is not null,
            heap.GetCurrency(CurrencyType.Blaze) is not null);
        widget.AddField($"{prefix}Energy", e && !x && !g && !b);
        widget.AddField($"{prefix}AthleteXP", x && !e && !g && !b);
        widget.AddField($"{prefix}Gems", g && !e && !x);
        widget.AddField($"{prefix}Blaze", b && !e && !x);
        widget.AddField($"{prefix}EnergyAndAthleteXP", e && x && !g && !b);
        widget.AddField($"{prefix}GemsAndEnergy", g && e && !x);
        widget.AddField($"{prefix}GemsAndAthleteXP", g && x && !e);
        widget.AddField($"{prefix}EnergyAndBlaze", e && b && !x);
        widget.AddField($"{prefix}AthleteXPAndBlaze", x && b && !e);
        widget.AddField($"{prefix}EnergyAthleteXPAndBlaze", e && x && b);
        widget.AddField($"{prefix}EnergyAthleteXPAndGems", e && x && g);
    }
}
