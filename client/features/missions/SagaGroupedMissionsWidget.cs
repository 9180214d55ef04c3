using Client.Ui.Widgets;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>A whole chapter as one card.</summary>
public sealed class SagaGroupedMissionsWidget : FlexWidget
{
    [ViewPart] private readonly States _status = null!;
    [ViewPart] private readonly States _chapter = null!;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _status.Show(data.GetFieldData<bool>("ClaimedMissionActive") ? "claimed" : "locked");
        _chapter.Show(data.GetFieldData<bool>("NormalMissionActive") ? "normal" : data.GetFieldData<bool>("ProMissionActive") ? "pro" : "other");
    }
}
