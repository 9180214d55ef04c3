using Client.Ui.Widgets;
using Client.Ui.Widgets.Fields;
using Scene.Views;

namespace Client.Features.Rewards;

/// <summary>Everything that a list of packs holds.</summary>
public sealed class PrizesFlexField : FlexField
{
    [ViewPart] private readonly PrizeLine _prizes = null!;

    public override void SetEmpty() => _prizes.Show([]);

    protected override void InternalPopulate(FieldData data) => _prizes.Show(data.As<List<PackedReward>>());
}
