using Client.Core.Records;
using Client.Features.Missions;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>Tells what a match has done for missions of one kind.</summary>
public abstract class MissionWidgetMapper<TPayload>(string type) : IFlexWidgetMapper
    where TPayload : MissionWidgetPayload
{
    public bool CanMap(string? widgetType) => widgetType == type;

    public WidgetData? Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<TPayload>()!;
        var widget = new WidgetData { Asset = serverData.Asset ?? string.Empty, Id = serverData.Id ?? string.Empty };
        AddMissions(widget, payload);
        AddClaims(widget, payload);
        widget.AddField("is_locked", payload.IsLocked);
        widget.AddField("is_unlocking", payload.IsUnlocking);
        AddUnlocked(widget, payload);
        if (payload.UnlockAtRank is { } rank)
        {
            widget.AddField("unlock_at_rank", $"{rank}");
        }

        return widget;
    }

    protected abstract void AddMissions(WidgetData widget, TPayload payload);

    protected abstract void AddClaims(WidgetData widget, TPayload payload);

    protected virtual void AddUnlocked(WidgetData widget, TPayload payload)
    {
    }
}

/// <summary>The same for missions that are described in words.</summary>
/// <param name="type">What the widget is called.</param>
/// <param name="kind">"drill" or "quest", as in the names of the values: "current_drill_description".</param>
/// <param name="descriptions">The words, by what counts.</param>
public abstract class DescribedMissionWidgetMapper<TPayload>(
    string type, string kind, IReadOnlyDictionary<string, MissionDescriptions> descriptions)
    : MissionWidgetMapper<TPayload>(type)
    where TPayload : MissionWidgetPayload
{
    protected override void AddMissions(WidgetData widget, TPayload payload)
    {
        if (payload.Status is null)
        {
            return;
        }

        if (payload.Current is { } current)
        {
            AddMission(widget, "current", current);
            widget.AddRewards(current.Packs ?? [], "Current");
        }

        widget.AddField($"has_next_{kind}", payload.Next is not null);
        if (payload.Next is { } next)
        {
            AddMission(widget, "next", next);
            widget.AddRewards(next.Packs ?? [], "Next");
        }
    }

    protected override void AddClaims(WidgetData widget, TPayload payload)
    {
        var claims = payload.Claims.Select(claim => GetClaim(claim.Signature, claim.Mission)).ToList();
        widget.AddField($"has_claim_{kind}", claims.Count > 0);
        if (claims.Count > 0)
        {
            widget.AddField("claims_list", claims);
        }
    }

    protected override void AddUnlocked(WidgetData widget, TPayload payload) =>
        widget.AddField("is_unlocked", !payload.IsLocked && !payload.IsUnlocking);

    /// <param name="widget">Gets it.</param>
    /// <param name="place">"current" or "next".</param>
    /// <param name="mission">The one that has this place.</param>
    protected virtual void AddMission(WidgetData widget, string place, MissionPayloadData mission)
    {
        var progress = mission.Progress;
        widget.AddField($"{place}_{kind}_description", Describe(progress));
        widget.AddField($"{place}_{kind}_from", progress.From);
        widget.AddField($"{place}_{kind}_to", progress.To);
        widget.AddField($"{place}_{kind}_target", progress.Target);
        widget.AddField($"{place}_is_league_points_mission", progress.IsOfLeaguePoints);
        widget.AddField($"{place}_uses_slider", progress.UsesSlider);
    }

    private static List<FieldData> GetClaim(string signature, MissionPayloadData mission)
    {
        var claim = new WidgetData();
        claim.AddField("claim_signature", signature);
        claim.AddRewards(mission.Packs ?? [], "Current");
        return claim.Fields;
    }

    private string Describe(ProgressData progress) =>
        descriptions.GetValueOrDefault(progress.Type)?.MatchEndSummaryDescription.ByAmount(progress.Target) ?? string.Empty;
}

public sealed class MatchSummaryDrillzWidgetMapper(IReadOnlyDictionary<string, MissionDescriptions> descriptions)
    : DescribedMissionWidgetMapper<DrillzPayloadData>("drillz_widget", "drill", descriptions);

public sealed class MatchSummaryQuestsWidgetMapper(IReadOnlyDictionary<string, MissionDescriptions> descriptions)
    : DescribedMissionWidgetMapper<QuestsPayloadData>("quests_widget", "quest", descriptions)
{
    protected override void AddMission(WidgetData widget, string place, MissionPayloadData mission)
    {
        base.AddMission(widget, place, mission);
        widget.AddField($"{place}_time_remaining", mission.CompleteUntil);
    }
}

/// <summary>The same for the way to packs of skills.</summary>
public sealed class MatchSummarySkillzPackWidgetMapper() : MissionWidgetMapper<SkillzPackPayloadData>("skillz_pack_widget")
{
    private const string CurrentRarity = "current_skillz_rarity";

    /// <summary>Keeps the room of a number that rolls, so that what stands behind it does not move.</summary>
    public static string GetSpacer(int number) => new('0', $"{number}".Length);

    protected override void AddMissions(WidgetData widget, SkillzPackPayloadData payload)
    {
        if (payload.Current is { } current)
        {
            AddMission(widget, "current", current);
            widget.AddField("progress_amount", $"{current.Progress.Gained}");
        }

        widget.AddField("has_next", payload.Next is not null);
        if (payload.Next is { } next)
        {
            AddMission(widget, "next", next);
        }

        widget.AddField("is_unlocked_with_rewards", payload.Claims.Any() && payload.Lock is null);
    }

    protected override void AddClaims(WidgetData widget, SkillzPackPayloadData payload)
    {
        var claims = payload.Claims.Select(claim => GetSpecificClaimableMissionData(widget, claim.Signature, claim.Mission)).ToList();
        if (claims.Count > 0)
        {
            widget.AddField("claims_list", claims);
            widget.AddField("claim_signature", payload.FindClaim(payload.Claim!.Claims[0].Cta)?.Sig);
        }
    }

    /// <summary>The same values as those of the widget, but of the pack that waits.</summary>
    private static List<FieldData> GetSpecificClaimableMissionData(WidgetData widget, string signature, MissionPayloadData mission) =>
    [
        .. widget.Fields.Where(field => field.Id != CurrentRarity),
        new FieldData("claim_signature", signature),
        new FieldData(CurrentRarity, GetRarity(mission)),
    ];

    private static void AddMission(WidgetData widget, string place, MissionPayloadData mission)
    {
        var progress = mission.Progress;
        widget.AddField($"{place}_skillz_rarity", GetRarity(mission));
        widget.AddField($"{place}_progression_from", progress.From);
        widget.AddField($"{place}_progression_to", progress.To);
        widget.AddField($"{place}_progression_target", progress.Target);
        widget.AddField($"{place}_progression_target_spacer", GetSpacer(progress.From));
    }

    private static int GetRarity(MissionPayloadData mission) => (int)(mission.Packs?.FirstOrDefault()?.GetPackRarity() ?? default);
}
