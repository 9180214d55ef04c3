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

/// <summary>What the values of a described mission are called.</summary>
public sealed record MissionIds(string Description, string From, string To, string Target);

/// <summary>The same for a whole widget.</summary>
/// <param name="Current">Of the mission that the match has moved.</param>
/// <param name="Next">Of the one after it.</param>
/// <param name="HasNext">Says whether there is one.</param>
/// <param name="HasClaim">Says whether a prize waits.</param>
/// <param name="LeaguePointsType">Not of a value, but of the missions that count points of the league.</param>
public sealed record MissionWidgetIds(MissionIds Current, MissionIds Next, string HasNext, string HasClaim, string LeaguePointsType);

/// <summary>The same for missions that are described in words.</summary>
/// <param name="type">What the widget is called.</param>
/// <param name="ids">What its values are called.</param>
/// <param name="descriptions">The words, by what counts.</param>
public abstract class DescribedMissionWidgetMapper<TPayload>(
    string type, MissionWidgetIds ids, IReadOnlyDictionary<string, MissionDescriptions> descriptions)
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
            AddMission(widget, "current", ids.Current, current);
            widget.AddRewards(current.Packs ?? [], "Current");
        }

        widget.AddField(ids.HasNext, payload.Next is not null);
        if (payload.Next is { } next)
        {
            AddMission(widget, "next", ids.Next, next);
            widget.AddRewards(next.Packs ?? [], "Next");
        }
    }

    protected override void AddClaims(WidgetData widget, TPayload payload)
    {
        var claims = payload.Claims.Select(claim => GetClaim(claim.Signature, claim.Mission)).ToList();
        widget.AddField(ids.HasClaim, claims.Count > 0);
        if (claims.Count > 0)
        {
            widget.AddField("claims_list", claims);
        }
    }

    protected override void AddUnlocked(WidgetData widget, TPayload payload) =>
        widget.AddField("is_unlocked", !payload.IsLocked && !payload.IsUnlocking);

    /// <param name="widget">Gets it.</param>
    /// <param name="place">"current" or "next".</param>
    /// <param name="names">Of the values.</param>
    /// <param name="mission">The one that has this place.</param>
    protected virtual void AddMission(WidgetData widget, string place, MissionIds names, MissionPayloadData mission)
    {
        var progress = mission.Progress;
        widget.AddField(names.Description, Describe(progress));
        widget.AddField(names.From, progress.From);
        widget.AddField(names.To, progress.To);
        widget.AddField(names.Target, progress.Target);
        widget.AddField($"{place}_is_league_points_mission", progress.Type == ids.LeaguePointsType);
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
    : DescribedMissionWidgetMapper<DrillzPayloadData>("drillz_widget", Ids, descriptions)
{
    public const string CurrentDrillDescriptionId = "current_drill_description";
    public const string CurrentDrillFromId = "current_drill_from";
    public const string CurrentDrillToId = "current_drill_to";
    public const string CurrentDrillTargetId = "current_drill_target";
    public const string NextDrillDescriptionId = "next_drill_description";
    public const string NextDrillFromId = "next_drill_from";
    public const string NextDrillToId = "next_drill_to";
    public const string NextDrillTargetId = "next_drill_target";
    public const string HasNextDrillId = "has_next_drill";
    public const string HasClaimDrillId = "has_claim_drill";
    public const string LeaguePointsDrillType = "win_league_points";

    public static readonly MissionWidgetIds Ids = new(
        new(CurrentDrillDescriptionId, CurrentDrillFromId, CurrentDrillToId, CurrentDrillTargetId),
        new(NextDrillDescriptionId, NextDrillFromId, NextDrillToId, NextDrillTargetId),
        HasNextDrillId,
        HasClaimDrillId,
        LeaguePointsDrillType);
}

public sealed class MatchSummaryQuestsWidgetMapper(IReadOnlyDictionary<string, MissionDescriptions> descriptions)
    : DescribedMissionWidgetMapper<QuestsPayloadData>("quests_widget", Ids, descriptions)
{
    public const string CurrentQuestDescriptionId = "current_quest_description";
    public const string CurrentQuestFromId = "current_quest_from";
    public const string CurrentQuestToId = "current_quest_to";
    public const string CurrentQuestTargetId = "current_quest_target";
    public const string NextQuestDescriptionId = "next_quest_description";
    public const string NextQuestFromId = "next_quest_from";
    public const string NextQuestToId = "next_quest_to";
    public const string NextQuestTargetId = "next_quest_target";
    public const string HasNextQuestId = "has_next_quest";
    public const string HasClaimQuestId = "has_claim_quest";
    public const string LeaguePointsQuestType = "win_league_points";

    public static readonly MissionWidgetIds Ids = new(
        new(CurrentQuestDescriptionId, CurrentQuestFromId, CurrentQuestToId, CurrentQuestTargetId),
        new(NextQuestDescriptionId, NextQuestFromId, NextQuestToId, NextQuestTargetId),
        HasNextQuestId,
        HasClaimQuestId,
        LeaguePointsQuestType);

    protected override void AddMission(WidgetData widget, string place, MissionIds names, MissionPayloadData mission)
    {
        base.AddMission(widget, place, names, mission);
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
            widget.AddField("has_progress", current.Progress.Gained != 0);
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
