/*
 * Shows the season's bonus with its status, description and reward, or hides itself when there is
 * none.
 */
using Client.Core;
using Client.Core.Tools;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season;

/// <summary>What waits behind the last level, again and again.</summary>
public sealed class GBSeasonPassBonus : BaseSceneBehaviour<ISeasonPassModuleInternal>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly GBSeasonPassReward _reward = null!;
    [ViewPart] private readonly Label _description = null!;
    /// <summary>
    /// Holds the label's first text as the pattern for the XP. Populate overwrites the label, so
    /// ManagedAwake has to save the pattern before that, or later bonuses would have nothing to
    /// fill in.
    /// </summary>
    private string _descriptionFormat = string.Empty;

    /// <param name="bonus">None in a season whose road just ends.</param>
    public void Populate(SeasonPassBonusTrackData? bonus)
    {
        SceneObject.SetActive(bonus is not null);
        if (bonus is not null)
        {
            _state.Show(bonus.Status);
            _description.Text = _descriptionFormat.Format(bonus.Xp);
            _reward.Populate(bonus.Reward, bonus.Status, number: 0, GBSeasonPassReward.Type.BonusRound, isPremium: false);
        }
    }

    protected override void ManagedAwake() => _descriptionFormat = _description.Text;
}
