using Client.Core.Records;
using Client.Features.Skills;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Summary.Widgets;

/// <param name="Progression">How many cards of a skill the player has gathered.</param>
/// <param name="Equip">Who could learn a skill of which there are enough.</param>
/// <param name="SkillPack">The way to the next pack, whose widget this one stands in for.</param>
public sealed record SkillShardsPayloadData(
    MissionProgressionPayload Progression, EquipPayload? Equip, MissionProgressionPayload? SkillPack);

public sealed record EquipPayload(string AthleteId, string? SkillId, string? Source, string? SourceId, List<CallToAction> Cta);

/// <summary>
/// Tells of which skill cards gather. There is no widget for a skill without a card, nor for a lesson that cannot be begun.
/// </summary>
public sealed class MatchSummarySkillShardsWidgetMapper(IActionCardsModule cards, ISkillsDataProvider skills) : IAsyncFlexWidgetMapper
{
    private const string WidgetType = "skillz_shards_widget";

    public bool CanMap(string? widgetType) => widgetType == WidgetType;

    public async Task<WidgetData?> MapAsync(ServerWidgetData serverData)
    {
        var (progression, equip, skillPack) = serverData.Payload.Read<SkillShardsPayloadData>()!;
        var widget = new WidgetData { Type = WidgetType, Asset = serverData.Asset ?? string.Empty };
        if (equip is { Cta: [] }
            || !await GetProgressionData(widget, "progression", "progression_card_preview", progression.Current?.Mission))
        {
            return null;
        }

        if (equip is not null)
        {
            if (skillPack is null)
            {
                await GetProgressionData(widget, "claim", "claim_card_preview_next", progression.Next?.Mission);
            }

            widget.AddField("claim_equip_signature", equip.Cta[0].Signiature);
            widget.AddField("claim_athlete_id", equip.AthleteId);
        }

        var pack = skillPack?.Current?.Mission;
        widget.AddField("has_next_skill_pack", pack is not null);
        if (pack is { Progress: var way })
        {
            widget.AddField("current_skillz_rarity", (int)(pack.Packs?.FirstOrDefault()?.GetPackRarity() ?? default));
            widget.AddField("current_progression_from", way.From);
            widget.AddField("current_progression_to", way.To);
            widget.AddField("current_progression_target", way.Target);
            widget.AddField("current_progression_target_spacer", MatchSummarySkillzPackWidgetMapper.GetSpacer(way.Target));
            widget.AddField("progress_amount", $"{way.Gained}");
        }

        widget.AddField("progression_active", equip is null);
        return widget;
    }

    /// <returns>Whether there is such a skill.</returns>
    private async Task<bool> GetProgressionData(WidgetData widget, string place, string previewId, MissionPayloadData? gathering)
    {
        if (gathering?.Packs?.FirstOrDefault()?.Shard?.Id is not { } skillId
            || skills.GetSkillData(skillId) is not { } skill
            || cards.GetCardDataBySkillId(skillId) is not { } card)
        {
            return false;
        }

        if (await cards.GetPreviewCard(card.ActionLabelFromServer, parent: null) is { } preview)
        {
            // Only the widget's own copy of it is seen.
            preview.SceneObject.SetActive(false);
            widget.AddField(previewId, preview);
        }

        widget.AddField($"{place}_progress_from", gathering.Progress.From);
        widget.AddField($"{place}_progress_to", gathering.Progress.To);
        widget.AddField($"{place}_progress_target", gathering.Progress.Target);
        widget.AddField($"{place}_skill_name", card.Label);
        widget.AddField($"{place}_skill_category", skill.Category);
        return true;
    }
}
