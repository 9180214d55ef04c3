using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;
using Scene;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>A mission that a match can move on, for its menu.</summary>
/// <param name="descriptions">What is to be done, by what counts.</param>
public sealed class MissionProgressInSettingsMapper(IReadOnlyDictionary<string, MissionDescriptions> descriptions) : IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "mission_current_progress";

    public WidgetData? Map(ServerWidgetData serverData)
    {
        var payload = serverData.Payload.Read<MappedPayload>()!;
        var (type, _, to, target) = payload.Current.Mission.Progress;
        if (!descriptions.TryGetValue(type, out var description))
        {
            return null;
        }

        var (isDaily, isQuest) = (payload.Current.Mission.Type == "daily", payload.Current.Mission.Type == "quest");
        var widget = new WidgetData { Type = payload.Type, Asset = serverData.Asset ?? string.Empty };
        widget.AddField("MissionType", description.Short(target));
        widget.AddField("MissionProgressBarActive", to > 0);
        widget.AddField("MissionProgressFraction", to.ShareOf(target));
        widget.AddField("ProgressLabel", MissionProgress.IsLarge(target) ? string.Empty : "{0}/{1}".Format(to, target));
        widget.AddField("DailyActive", isDaily);
        widget.AddField("QuestActive", isQuest);
        widget.AddField("ShowInSettings", isDaily || isQuest);
        widget.AddRewards(payload.Current.Mission.Packs ?? [], details: RewardDetails.None);
        return widget;
    }

    public sealed record MappedPayload(string Type, Status Current);

    public sealed record Status(Mission Mission);

    /// <param name="Id">Its name for the server.</param>
    /// <param name="Type">"daily" or "quest".</param>
    /// <param name="Progress">How far it is.</param>
    /// <param name="Chapter">Of the missions that it belongs to.</param>
    /// <param name="Packs">What it pays when this match ends it.</param>
    /// <param name="RewardsSize">How large the bag with its rewards is, from 1.</param>
    public sealed record Mission(
        string Id, string Type, MissionProgress Progress, MissionChapter? Chapter, List<PackedReward>? Packs, int RewardsSize);
}

/// <summary>A mission and how far it has come, in the menu of a match.</summary>
public sealed class InGameSettingsMissionProgressWidget : FlexWidget
{
    [ViewPart] private readonly Image _kind = null!;
    [ViewPart] private readonly Label _progress = null!;

    /// <summary>Of what is to be done, beside what is done.</summary>
    [ViewSetting] private readonly Color _targetTextColor;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _kind.Sprite = data.GetFieldData<bool>("QuestActive") ? "quests" : "drills";
        _progress.Text = data.GetFieldData<string>("ProgressLabel") is { Length: > 0 } label && label.IndexOf('/') is var slash
            ? $"{label[..slash]}<color={_targetTextColor}>{label[slash..]}</color>"
            : string.Empty;
    }
}
