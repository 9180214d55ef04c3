/*
 * Two parts of the athlete screen that are filled from outside and pass presses to the module.
 * GBBallerUpgrade keeps the data it was last filled with and sends the athlete's id and the
 * offer's signature from it. GBBallerAssignment shows whether the athlete is in the lineup, and
 * hides its shimmer while the player picks whom to replace.
 */
using Client.Core;
using Client.Features.Lobby.LineUp;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>The next level of an athlete, and the stars that it costs.</summary>
public sealed class GBBallerUpgrade : BaseSceneBehaviour<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _upgradeBallerButton = null!;
    [ViewPart("nextLevelText")] private readonly List<Label> _nextLevelTexts = [];
    [ViewPart("upgradeAthleteCost")] private readonly List<Label> _upgradeAthleteCosts = [];
    private BallerScreenData _data = null!;

    public void PopulateUpgradeBallerButton(BallerScreenData data)
    {
        // The click handler reads this field, so it must be set before the button can be pressed.
        _data = data;
        SceneObject.SetActive(data.Upgrade is not null);
        if (data.Upgrade is { } upgrade)
        {
            _state.Show(upgrade.UpgradeStatus);
            // An athlete at level 4 reads "LVL 5". Where the cost has no XP amount, the cost
            // labels stay empty.
            _nextLevelTexts.ForEach(label => label.Text = $"LVL {data.Athlete.Level + 1}");
            _upgradeAthleteCosts.ForEach(label => label.Text = $"{upgrade.Cost?.AthleteXP?.Amount:N0}");
        }
    }

    protected override void ManagedAwake() => _upgradeBallerButton.Clicked += () =>
        _module.PerformAthleteUpgrade(_data.Athlete.Id, _data.Upgrade?.Cta.FirstOrDefault()?.Signiature).Forget();
}

/// <summary>Whether an athlete plays for the team, and if not, the way into it.</summary>
public sealed class GBBallerAssignment : BaseSceneBehaviour<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _assignToLineupButton = null!;
    [ViewPart] private readonly SceneObject _shimmerContainer = null!;
    /// <summary>
    /// Whether the hint is due, kept apart from whether it is visible, so that it can return after
    /// the replace popup closes.
    /// </summary>
    private bool _showShimmer;

    public void Populate(bool showAssignButton, bool isAssigned, bool showShimmer)
    {
        SceneObject.SetActive(showAssignButton);
        _state.Show(isAssigned ? "assigned" : "available");
        // Someone already assigned gets no hint, even when the caller asks for one.
        _showShimmer = showShimmer && !isAssigned;
        _shimmerContainer.SetActive(_showShimmer);
    }

    /// <summary>
    /// This also clears _showShimmer, so a replace popup that closes afterwards does not bring the
    /// hint back.
    /// </summary>
    public void ShowAssigned() => Populate(showAssignButton: true, isAssigned: true, showShimmer: false);

    protected override void ManagedAwake()
    {
        _assignToLineupButton.Clicked += _module.ShowReplaceAthletePopup;

        // The hint has done its work once the button is pressed.
        SubscribeToEvent<ShowReplacePopupEvent>(_ => _shimmerContainer.SetActive(false));
        SubscribeToEvent<ClosePopupEvent>(e =>
        {
            if (e.PopupTypeToClose == BallersCollectionActionType.ReplaceInLineup)
            {
                _shimmerContainer.SetActive(_showShimmer);
            }
        });
    }
}
