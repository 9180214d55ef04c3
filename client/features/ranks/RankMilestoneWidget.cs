using Client.Core;
using Client.Features.Rewards;
using Client.Features.Skills;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ranks;

/// <summary>A rank on the road: reached, the player's own, or still to come with what it will bring.</summary>
public sealed class RankMilestoneWidget : BaseSceneBehaviour<IRanksModuleInternal>
{
    [ViewPart] private readonly States _card = null!;
    [ViewPart("rankNumber")] private readonly List<Label> _rankNumbers = [];
    [ViewPart] private readonly Slider _rankProgressBarSlider = null!;
    [ViewPart] private readonly Slider _rankSaveProgressBar = null!;
    [ViewPart] private readonly Label _points = null!;
    [ViewPart] private readonly States _timerBaloon = null!;
    [ViewPart] private readonly FigureView _figure = null!;
    [ViewPart] private readonly States _reward = null!;
    [ViewPart] private readonly Label _rewardText = null!;
    [ViewPart] private readonly SceneObject _newcomer = null!;

    public void Populate(RankMilestone rank)
    {
        _card.Show(rank.Status);
        foreach (var number in _rankNumbers)
        {
            number.Text = $"{rank.Milestone.Rank}";
        }

        if (rank.Status == RankMilestoneState.InProgress)
        {
            ShowProgress(rank.Milestone);
        }
        else if (rank is { Status: RankMilestoneState.Locked, Packs: { Count: > 0 } packs })
        {
            // The rarest of several is what one remembers.
            ShowReward(packs.MaxBy(pack => pack.Type is RewardType.Currency ? 0 : 1)!);
        }
    }

    private void ShowProgress(Milestone rank)
    {
        var goal = Math.Max(rank.PointsToRankUp, 1);
        (_rankProgressBarSlider.MaxValue, _rankProgressBarSlider.Value) = (goal, rank.Points);
        (_rankSaveProgressBar.MaxValue, _rankSaveProgressBar.Value) = (goal, rank.PointsToSaveRank);
        _points.Text = $"{rank.Points} / {rank.PointsToRankUp}";
        _timerBaloon.Show(rank.IsSecuredRank || rank.Points >= rank.PointsToSaveRank ? "saved" : "atRisk");
        _module.ShowStar(_figure.SceneObject.InstanceId).Forget();
    }

    private void ShowReward(PackedReward pack)
    {
        switch (pack.Type)
        {
            case RewardType.Currency:
                var currency = pack.GetCurrencyType();
                _reward.Show(currency);
                _rewardText.Text = $"{pack.GetCurrency(currency)?.Amount:N0}";
                break;
            case RewardType.SkillsPacks:
                _reward.Show("pack");
                _reward.SceneObject.GetComponentInChildren<RarityPaint>(includeInactive: true)?.Show(pack.GetPackRarity());
                _rewardText.Text = $"{pack.Rarity} pack";
                break;
            default:
                _reward.Show("none");
                _newcomer.SetActive(pack.Type == RewardType.Athlete);
                _rewardText.Text = pack.Type == RewardType.Athlete ? "New baller" : "Something new";
                break;
        }
    }
}
