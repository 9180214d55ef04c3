using Client.Ui.Widgets;
using Client.Ui.Widgets.Fields;
using Scene.Views;

namespace Client.Features.Rewards;

/// <summary>Everything that a list of packs holds.</summary>
public sealed class PrizesFlexField : FlexField
{
    [ViewPart] private readonly PrizeLine _prizes = null!;

    /// <summary>For views that show an athlete among the prizes beside it.</summary>
    [ViewSetting] private readonly bool _leavesOutAthletes;

    public override void SetEmpty() => _prizes.Show([]);

    protected override void InternalPopulate(FieldData data) =>
        _prizes.Show(data.As<List<PackedReward>>().FindAll(pack => !_leavesOutAthletes || pack.Type != RewardType.Athlete));
}
