using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;
using Newtonsoft.Json;

namespace Client.Features.Missions;

public enum ProgressionStatusEnum
{
    Current = 0,
    Next = 1,
}

/// <summary>How a match has moved a mission, and what follows when it is done.</summary>
/// <param name="localization">What is to be done, by what counts.</param>
public sealed class MissionProgressWidgetMapper(IReadOnlyDictionary<string, MissionDescriptions> localization)
    : ITypedFlexWidgetMapper<MissionProgressWidgetMapper.MappedPayload>
{
    public bool CanMap(string? widgetType) => widgetType is "mission_progression" or "mission_prompt";

    public MappedPayload? Parse(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MappedPayload>()!;
        return new[] { payload.Current, payload.Next }.All(status => status is null || localization.ContainsKey(status.Mission.Progress.Type))
            ? payload with { Asset = serverData.Asset ?? string.Empty }
            : null;
    }

    public TypedWidgetData<MappedPayload> Map(MappedPayload payload)
    {
        var widget = new TypedWidgetData<MappedPayload> { Type = payload.Type, Asset = payload.Asset, MappedPayload = payload };
        widget.Fields.AddRange(SetAllDataBasedOnMission(payload, ProgressionStatusEnum.Current));
        widget.Fields.Add(GetStatusIcon(payload));
        widget.AddField("IsNextMissionPresent", payload.Next is not null);
        if (payload.Next is not null)
        {
            widget.Fields.AddRange(SetAllDataBasedOnMission(payload, ProgressionStatusEnum.Next));
        }

        return widget;
    }

    /// <summary>What is to be done, with the number that it takes.</summary>
    public static string Describe(WidgetData widget, ProgressionStatusEnum mission) =>
        (widget.GetFieldData<string>($"{mission}MissionDescriptionShortened") ?? string.Empty)
            .Format(Utils.ToShortenedThousandsString(widget.GetFieldData<int>($"{mission}TargetValue")));

    private static FieldData GetStatusIcon(MappedPayload payload) => new("StatusIcon", payload.Current.Mission.Chapter.Index);

    private IEnumerable<FieldData> SetAllDataBasedOnMission(MappedPayload payload, ProgressionStatusEnum status)
    {
        var isCurrent = status == ProgressionStatusEnum.Current;
        var mission = (isCurrent ? payload.Current : payload.Next!).Mission;
        var progress = mission.Progress;
        var descriptions = localization.GetValueOrDefault(progress.Type);
        yield return new($"{status}FromValue", progress.From);
        yield return new($"{status}ToValue", progress.To);
        yield return new($"{status}TargetValue", progress.Target);
        yield return new($"{status}MissionType", progress.Type);
        if (isCurrent)
        {
            yield return new("MissionType", payload.MissionType);
        }

        yield return new($"{status}MissionDescriptionComplete", descriptions?.CompleteDescription.ByAmount(progress.Target));
        yield return new($"{status}MissionDescriptionShortened", descriptions?.ShortDescription.ByAmount(progress.Target));
        yield return new($"{status}RewardSizeIndex", mission.RewardsSize - 1);
        yield return new($"{status}MissionChapter", mission.Chapter.Index == 1 ? "Daily Drillz" : "Pro Drillz");
        if (isCurrent)
        {
            yield return new("EndsAt", mission.EndsAt);
        }
    }

    /// <param name="Type">What the widget is.</param>
    /// <param name="MissionType">"daily" or "quest".</param>
    /// <param name="Current">The mission that has moved.</param>
    /// <param name="Next">What follows, when that one is done.</param>
    /// <param name="UnlockedAtRank">From this rank on there are any.</param>
    /// <param name="IsUnlockedNow">The match has opened missions of this kind to the player.</param>
    public sealed record MappedPayload(
        string Type,
        string MissionType,
        ProgressionStatus Current,
        ProgressionStatus? Next,
        [property: JsonProperty("unlockAtRank")] int UnlockedAtRank,
        bool IsUnlockedNow)
    {
        [JsonIgnore]
        public string Asset { get; init; } = string.Empty;
    }

    /// <param name="ID">Its name for the server.</param>
    /// <param name="Type">"daily" or "quest".</param>
    /// <param name="Progress">How far it is.</param>
    /// <param name="RewardsSize">How large the bag with its rewards is, from 1.</param>
    /// <param name="Chapter">Of the missions that it belongs to.</param>
    /// <param name="Reward">What it pays.</param>
    /// <param name="EndsAt">Until when it can be done.</param>
    public sealed record Mission(
        string ID,
        string Type,
        MissionProgress Progress,
        int RewardsSize,
        MissionChapter Chapter,
        [property: JsonProperty("packs")] PackedReward[]? Reward,
        [property: JsonProperty("completeUntil")] DateTime EndsAt);
}

public sealed record ProgressionStatus(MissionProgressWidgetMapper.Mission Mission, [property: JsonProperty("cta")] CallToAction[]? CTA);

/// <param name="Index">1 is the ordinary one, all others are harder.</param>
public sealed record MissionChapter(int Index);

/// <param name="Type">What counts.</param>
/// <param name="From">So much was done before.</param>
/// <param name="To">So much is done now.</param>
/// <param name="Target">So much is to be done.</param>
public sealed record MissionProgress(string Type, int From, int To, int Target)
{
    /// <summary>Large numbers are shown as a bar, small ones are counted.</summary>
    public static bool IsLarge(int target) => target >= 100;
}
