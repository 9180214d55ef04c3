using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Ui.Widgets;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Missions;

/// <summary>What is on the card of a mission. There is a view for each state.</summary>
public sealed class GBMissionStateWidget : FlexWidget
{
    // What the server can count.
    private static readonly Dictionary<string, string> Icons = new()
    {
        ["play_matches"] = "whistle",
        ["win_matches"] = "tournament",
        ["score_goals"] = "ball",
        ["shoot_on_goal"] = "skill-shot",
        ["score_in_one_match"] = "ball",
        ["win_by"] = "up",
        ["keep_clean_sheet"] = "role-keeper",
        ["win_league_points"] = "ranks",
    };

    [ViewPart] private readonly Image _icon = null!;
    [ViewPart] private readonly PrizeLine _prizes = null!;
    [ViewPart] private readonly States _reward = null!;
    [ViewPart] private readonly NewcomerFrame _newcomer = null!;
    [ViewPart] private readonly Label _newcomerName = null!;
    [ViewPart] private readonly Button? _claimRewardsButton;
    [ViewPart] private readonly Button? _claimRewardsButtonFullWidget;
    [ViewPart] private readonly States? _chapter;
    private IReadOnlyList<PackedReward> _packs = [];
    private Action<string>? _claimRewardAction;
    private string _signature = string.Empty;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        _signature = data.GetFieldData<string>("RewardSignature") ?? string.Empty;
        _packs = data.GetFieldData<List<PackedReward>>("Packs") ?? [];
        _icon.Sprite = Icons.GetValueOrDefault(data.GetFieldData<string>("MissionType") ?? string.Empty, "drills");
        _chapter?.Show(data.GetFieldData<string>("Chapter")!);
        _prizes.Show(_packs);
        _reward.Show(data.GetFieldData<bool>("HasAthleteReward") ? "athlete" : "things");
        var name = data.GetFieldData<string>("AthleteName");
        _newcomerName.SceneObject.SetActive(name is not null);
        _newcomerName.Text = $"{name} LVL {data.GetFieldData<int>("AthleteLevel")}";
    }

    public void SetClaimButtonAction(Action<string> claim) => _claimRewardAction = claim;

    public Task ShowAthleteReward(IAthleteUIRendererModule renderer) =>
        _packs.LastOrDefault(pack => pack.Athlete is not null)?.Athlete is { } newcomer
            ? _newcomer.Show(newcomer, renderer)
            : Task.CompletedTask;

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
