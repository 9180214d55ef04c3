using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Missions;

/// <summary>How things stand in a room, for its door.</summary>
/// <param name="descriptions">What is to be done, by what counts.</param>
public abstract class RoomWidgetMapper(IReadOnlyDictionary<string, MissionDescriptions> descriptions)
{
    protected WidgetData MapRoom(ServerWidgetData serverData)
    {
        var room = serverData.Payload.Read<MissionRoomStatus>()!;
        var widget = new WidgetData { Id = serverData.Id ?? string.Empty, Type = room.Type, Asset = serverData.Asset ?? string.Empty };
        widget.AddField("MissionsRoomId", widget.Id);
        AddChapter(widget, room);
        AddProgress(widget, room);
        AddTimers(widget, room);
        widget.AddField("CompletedMissions", new[] { room.Progress.Completed, room.Progress.Total });
        AddNewcomer(widget, room);
        return widget;
    }

    protected abstract void AddChapter(WidgetData widget, MissionRoomStatus room);

    protected virtual void AddBar(WidgetData widget, MissionRoomStatus room)
    {
    }

    protected virtual void AddBag(WidgetData widget, MissionRoomStatus room)
    {
    }

    protected virtual void AddNewcomer(WidgetData widget, MissionRoomStatus room)
    {
    }

    protected abstract void AddTimers(WidgetData widget, MissionRoomStatus room);

    /// <summary>When there is nothing left to play for, the clock says what comes at its end.</summary>
    protected static void AddClockTexts(WidgetData widget, MissionRoomStatus room)
    {
        if (room.IsAllDone)
        {
            widget.AddField("EndsInTextActive", room.Progress.Total != room.Progress.Completed);
            widget.AddField("NewInTextActive", room.Progress.Total == room.Progress.Completed);
        }
    }

    private void AddProgress(WidgetData widget, MissionRoomStatus room)
    {
        var (done, target) = room.InProgress.Attempt;
        widget.AddField("MissionDescription", Describe(room));
        widget.AddField("MissionProgressFraction", room.InProgress.Attempt.Share);
        widget.AddField("MissionProgress", new[] { done, target });
        AddBar(widget, room);
        widget.AddField("ProgressBarProgressActive", done > 0);
        AddBag(widget, room);
        widget.AddField("RewardsAmount", room.ReadyToClaim);
        widget.AddField("RewardsAmountActive", room.ReadyToClaim > 0);
        widget.AddField("RewardBag", room.InProgress.RewardSize - 1);
    }

    private string? Describe(MissionRoomStatus room)
    {
        var ((current, total, completed), mission) = (room.Progress, room.InProgress);
        return room.ReadyToClaim > 0 ? "Claim rwds"
            : current == total && mission.State == MissionState.Claimed ? "{0}/{1} complete".Format(completed, total)
            : descriptions.GetValueOrDefault(mission.MissionType)?.Complete(mission.Attempt.Target);
    }
}

/// <summary>The door of the drills.</summary>
/// <param name="descriptions">What is to be done, by what counts.</param>
public sealed class MissionRoomWidgetMapper(IReadOnlyDictionary<string, MissionDescriptions> descriptions)
    : RoomWidgetMapper(descriptions), IFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "daily_missions_room";

    public WidgetData Map(ServerWidgetData serverData) => MapRoom(serverData);

    protected override void AddChapter(WidgetData widget, MissionRoomStatus room)
    {
        var chapter = room.InProgress.Saga.Chapter.Index;
        widget.AddField("DailyBackgroundActive", chapter == 1);
        widget.AddField("ProBackgroundActive", chapter == 2);
        widget.AddField("MissionTypeTitle", chapter switch { 1 => "daily drillz", 2 => "pro drillz", _ => "drillz" });
    }

    protected override void AddBar(WidgetData widget, MissionRoomStatus room)
    {
        var isRunning = room is { ReadyToClaim: 0, InProgress.State: MissionState.InProgress };
        widget.AddField("ProgressBarActive", isRunning);
        widget.AddField("MissionProgressActive", isRunning);
    }

    protected override void AddBag(WidgetData widget, MissionRoomStatus room)
    {
        widget.AddField("BackgroundShadowActive", room.ReadyToClaim > 0);
        widget.AddField("RewardBagActive", room.ReadyToClaim > 0);
    }

    protected override void AddTimers(WidgetData widget, MissionRoomStatus room)
    {
        widget.AddField(room.IsAllDone ? "AllCompletedTimer" : "InProgressTimer", room.Saga.EndsAt);
        widget.AddField("CompletedTimerActive", room.IsAllDone);
        AddClockTexts(widget, room);
        widget.AddField("AllCompletedBackgroundActive", room.IsAllDone);
        widget.AddField("ProgressTimerActive", !room.IsAllDone);
        widget.AddField("ProgressBackgroundActive", !room.IsAllDone);
        widget.AddField("ChapterCountActive", !room.IsAllDone);
    }
}

/// <summary>The door of the quests, through which an athlete may be won.</summary>
/// <param name="descriptions">What is to be done, by what counts.</param>
/// <param name="athletes">Knows who can be won.</param>
public sealed class QuestRoomWidgetMapper(IReadOnlyDictionary<string, MissionDescriptions> descriptions, IAthletesProviderModule athletes)
    : RoomWidgetMapper(descriptions), IAsyncFlexWidgetMapper
{
    public bool CanMap(string? widgetType) => widgetType == "quest_missions_status";

    public Task<WidgetData?> MapAsync(ServerWidgetData serverData) => Task.FromResult<WidgetData?>(MapRoom(serverData));

    protected override void AddChapter(WidgetData widget, MissionRoomStatus room)
    {
        var isRunning = room.InProgress.State == MissionState.InProgress;
        widget.AddField("DailyActive", room.InProgress.Saga.Chapter.Index == 1);
        widget.AddField("ProActive", room.InProgress.Saga.Chapter.Index != 1);
        widget.AddField("InProgressActive", room.ReadyToClaim == 0 && isRunning);
        widget.AddField("ClaimableActive", room.ReadyToClaim > 0);
        widget.AddField("CompletedActive", room.ReadyToClaim == 0 && !isRunning);
    }

    protected override void AddTimers(WidgetData widget, MissionRoomStatus room)
    {
        widget.AddField("TimeLeft", room.Saga.EndsAt);
        AddClockTexts(widget, room);
        widget.AddField("AllCompletedBackgroundActive", !room.IsAllDone);
        widget.AddField("ProgressBackgroundActive", room.IsAllDone);
        widget.AddField("ProgressTimerActive", true);
        widget.AddField("CompletedTimerActive", !room.IsAllDone);
    }

    protected override void AddNewcomer(WidgetData widget, MissionRoomStatus room)
    {
        var newcomer = room.InProgress.Packs.FindLast(pack => pack.Type == RewardType.Athlete)?.Athlete;
        widget.AddField("EnergyRewardActive", newcomer is null);
        widget.AddField("AthleteRewardActive", newcomer is not null);
        if (newcomer is null)
        {
            return;
        }

        widget.AddField("AthleteRewardId", newcomer.Id);
        widget.AddField("AthleteRewardSkillsId", newcomer.SpecialSkills);
        if (newcomer.FindAmong(athletes) is { } athlete)
        {
            widget.AddField("AthleteName", athlete.Name);
            widget.AddField("AthleteMaxLevel", athlete.CatalogData?.LevelData.Max ?? athlete.ShownLevel);
            widget.AddField("AthleteRoleLabel", athlete.Role.ToFriendlyString());
            widget.AddField("AthleteLevel", athlete.ShownLevel);
        }
    }
}
