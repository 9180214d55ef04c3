using Client.Core.Records;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Missions;

/// <summary>A whole chapter that is still closed or all claimed.</summary>
public sealed class SagaGroupedMissionsWidgetMapper : IFlexWidgetMapper
{
    private const string Locked = "saga_locked_chapter";
    private const string Claimed = "saga_claimed_chapter";

    public bool CanMap(string? widgetType) => widgetType is Locked or Claimed;

    public WidgetData Map(ServerWidgetData serverData)
    {
        var (type, saga, count) = serverData.Payload.Read<MissionChapterStatus>()!;
        var widget = new WidgetData { Type = type, Asset = saga.IsOfDrills ? "saga_grouped_missions_status" : "saga_grouped_quests_status" };
        widget.AddField("NormalMissionActive", saga.Chapter.Index == 1);
        widget.AddField("ProMissionActive", saga.Chapter.Index == 2);
        widget.AddField("LockedMissionActive", type == Locked);
        widget.AddField("ClaimedMissionActive", type == Claimed);
        widget.AddField("MissionsCountLabel", new[] { 0, count });
        widget.AddField("MissionsClaimedLabel", new[] { count, count });
        return widget;
    }
}
