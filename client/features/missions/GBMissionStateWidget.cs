using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Features.Skills;
using Client.Match;
using Client.Ui.Widgets;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>What is on the card of a mission. There is a view for each state.</summary>
public sealed class GBMissionStateWidget : FlexWidget
{
    [ViewPart] private readonly NewcomerFrame _newcomer = null!;
    [ViewPart] private readonly Button? _claimRewardsButton;
    [ViewPart] private readonly Button? _claimRewardsButtonFullWidget;
    private Action<string>? _claimRewardAction;
    private string? _signature;
    private string? _athleteId;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _signature = data.GetFieldData<string>("RewardSignature");
        _athleteId = data.GetFieldData<string>("AthleteRewardID");
    }

    public void SetClaimButtonAction(Action<string> claim) => _claimRewardAction = claim;

    public Task ShowAthleteReward(IAthleteUIRendererModule renderer) => string.IsNullOrWhiteSpace(_athleteId)
        ? Task.CompletedTask
        : _newcomer.Show(
            _athleteId,
            Data!.GetFieldData<Dictionary<SkillRarity, int>>("AthleteRewardSkillsId"),
            Data.GetFieldData<AthleteRoleType>("AthleteRoleLabel"),
            renderer);

    protected override void Awake()
    {
        base.Awake();
        _claimRewardsButton?.Clicked += Claim;
        _claimRewardsButtonFullWidget?.Clicked += Claim;
    }

    private void Claim()
    {
        if (!string.IsNullOrWhiteSpace(_signature))
        {
            _claimRewardAction?.Invoke(_signature);
        }
    }
}
