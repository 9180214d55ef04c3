using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Missions;

/// <summary>One mission with what it pays.</summary>
/// <param name="descriptions">What is to be done, by what counts.</param>
/// <param name="athletes">Knows who can be won.</param>
public sealed class MissionStatusWidgetMapper(IReadOnlyDictionary<string, MissionDescriptions> descriptions, IAthletesProviderModule athletes)
    : IAsyncFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "saga_mission";

    public Task<WidgetData?> MapAsync(ServerWidgetData serverData)
    {
        var mission = serverData.Payload.Read<MissionStatus>()!;
        var (progress, target) = mission.Attempt;
        var widget = new WidgetData { Id = mission.Id, Type = serverData.Type!, Asset = serverData.Asset ?? string.Empty };
        widget.AddField("MissionState", mission.State);
        widget.AddField("IsNormalMission", mission.Saga.Chapter.Index == 1);
        widget.AddField("RewardSignature", mission.Cta is [{ Signiature: var signature }, ..] ? signature : string.Empty);
        widget.AddField("FormattedMissionDescription", descriptions.GetValueOrDefault(mission.MissionType)?.Complete(target));
        widget.AddField("ProgressLabel", "{0}/{1}".Format(progress, target));
        widget.AddField("ProgressBar", mission.Attempt.Share);
        if (mission.HasDeadline)
        {
            widget.AddField("MissionTimer", mission.CompleteUntil);
        }

        widget.AddField("MissionTimerActive", mission.HasDeadline);
        widget.AddRewards(
            mission.Packs, details: RewardDetails.Skills | RewardDetails.Amounts, tellOf: newcomer => TellOf(newcomer, widget));
        return Task.FromResult<WidgetData?>(widget);
    }

    private void TellOf(AthleteReward newcomer, WidgetData widget)
    {
        if (newcomer.FindAmong(athletes) is { } athlete)
        {
            widget.AddField("AthleteName", athlete.Name);
            widget.AddField("AthleteRoleLabel", athlete.Role);
            widget.AddField("AthleteLevel", athlete.ShownLevel);
            widget.AddField("AthleteMaxLevel", athlete.CatalogData?.LevelData.Max ?? athlete.ShownLevel);
        }
    }
}
