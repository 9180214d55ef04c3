using Client.Core;
using Client.Features.LineUp;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Collection;

/// <summary>The next level of an athlete, and the stars that it costs.</summary>
public sealed class GBBallerUpgrade : BaseSceneBehaviour<IBallerScreenModuleInternal>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _upgradeBallerButton = null!;
    [ViewPart("nextLevelText")] private readonly List<Label> _nextLevelTexts = [];
    [ViewPart("upgradeAthleteCost")] private readonly List<Label> _costs = [];
    private BallerScreenData _baller = null!;

    protected override void ManagedAwake()
    {
        _upgradeBallerButton.Clicked += () =>
            _module.PerformAthleteUpgrade(_baller.Athlete.Id, _baller.Upgrade?.Cta?.FirstOrDefault()?.Signiature).Forget();
        SubscribeToEvent<UpdateBallerScreenEvent>(e =>
        {
            _baller = e.Data;
            SceneObject.SetActive(e.Data.Upgrade is not null);
            if (e.Data.Upgrade is { } upgrade)
            {
                _state.Show(upgrade.UpgradeStatus);
                _nextLevelTexts.ForEach(label => label.Text = $"Lvl {e.Data.Athlete.Level + 1}");
                _costs.ForEach(label => label.Text = $"{upgrade.Cost?.AthleteXP?.Amount:N0}");
            }
        });
    }
}

/// <summary>Whether an athlete plays for the team, and if not, the way into it.</summary>
public sealed class GBBallerAssignment : BaseSceneBehaviour<IBallerScreenModuleInternal>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Button _assignToLineupButton = null!;
    [ViewPart] private readonly SceneObject _shimmerContainer = null!;
    private bool _isNewcomer;

    protected override void ManagedAwake()
    {
        _assignToLineupButton.Clicked += _module.ShowReplaceAthletePopup;
        SubscribeToEvent<UpdateBallerScreenEvent>(e =>
        {
            SceneObject.SetActive(e.CanAssign);
            _state.Show(e.Data.AvailableAthlete is null ? "assigned" : "available");
            _isNewcomer = e.IsNewcomer;
            _shimmerContainer.SetActive(_isNewcomer);
        });

        // Whoever has pressed it needs no hint.
        SubscribeToEvent<ShowReplacePopupEvent>(_ => _shimmerContainer.SetActive(false));
        SubscribeToEvent<CloseReplacePopupEvent>(_ => _shimmerContainer.SetActive(_isNewcomer));
    }
}
