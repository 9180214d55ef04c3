using Client.Ui.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>What the button beside it claims now.</summary>
public sealed class ClaimableRewardsHelperWidget : FlexWidget
{
    private WidgetData? _defaultData;

    public void SetRewards(WidgetData rewards) => Populate(rewards);

    /// <summary>What it shows while nothing waits.</summary>
    public void SetDefaultData(WidgetData data) => _defaultData = data;

    public void PopulateDefaultData()
    {
        if (_defaultData is not null)
        {
            Populate(_defaultData);
        }
    }
}
