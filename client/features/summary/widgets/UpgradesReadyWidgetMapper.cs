using Client.Core.Records;
using Client.Features.Athletes;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>Tells who can get better. For an unknown athlete there is no widget.</summary>
public sealed class UpgradesReadyWidgetMapper(IAthletesProviderModule athletes) : IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "upgradeable_athletes";

    public WidgetData? Map(ServerWidgetData serverData)
    {
        if (serverData.Payload.Read<MappedPayload>() is not { Athletes: [{ TemplateId: var athlete }, ..] } ready
            || athletes.GetAthleteDataByTemplateId(athlete)?.CatalogData?.Rarity is not { } rarity)
        {
            return null;
        }

        var widget = new WidgetData { Type = "upgradable_athletes", Id = "upgrades_ready", Asset = "upgrades_ready_widget" };
        widget.AddField("rare_background_active", rarity == AthleteRarity.Rare);
        widget.AddField("super_background_active", rarity == AthleteRarity.Super);
        widget.AddField("epic_background_active", rarity == AthleteRarity.Epic);
        widget.AddField("legendary_background_active", rarity == AthleteRarity.Legendary);
        widget.AddField("mythical_background_active", rarity == AthleteRarity.Mythical);
        widget.AddField("athlete_to_show_id", athlete);
        widget.AddField("label_active", ready.Athletes.Count > 1);
        return widget;
    }

    /// <param name="Athletes">Those whom the player can make better now. The first one is shown.</param>
    private sealed record MappedPayload(List<UpgradeableAthlete>? Athletes);

    private sealed record UpgradeableAthlete(string TemplateId);
}
