using Client.Core;
using Client.Core.Flows;
using Client.Features.Ballers.Upgrades;
using Client.Features.Lobby.Settings;
using Client.Features.Rewards;
using Client.Features.Summary;
using Client.Ui.Screens;
using Client.Ui.Screens.Back;

namespace Client.Features.Ballers.Flows;

/// <summary>To everything that can be made better right now. Derived flows then close or hide what they know.</summary>
public abstract class ToBallersUpgradeFlow : ToBallersFlow
{
    [Neighbour] protected readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] protected readonly ISettingsModule _settings = null!;
    [Neighbour] protected readonly ILobbyBackButtonModule _backButton = null!;

    /// <param name="client">The root object.</param>
    /// <param name="source">The screen that is left, for analytics.</param>
    protected ToBallersUpgradeFlow(BaseClient client, string source)
        : base(client, source, "upgrade_ballers")
    {
    }

    /// <param name="closeFlow">From there back.</param>
    protected void AddLoading(SequenceFlow closeFlow)
    {
        AddNeeded(() =>
        {
            _upgrades.SetCloseFlow(closeFlow);
            return _upgrades.LoadScene();
        });
        AddFallback(new OnFailedOpeningOfBallersUpgradesFallbackFlow(_client));
    }
}

/// <summary>What is left of them goes, and the player is where they were.</summary>
public sealed class OnFailedOpeningOfBallersUpgradesFallbackFlow : SequenceFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;

    public OnFailedOpeningOfBallersUpgradesFallbackFlow(BaseClient client)
        : base(client) => AddNext(_upgrades.CloseScene);
}

public sealed class OpenBallerUpgradesFromCollectionFlow : ToBallersUpgradeFlow
{
    public OpenBallerUpgradesFromCollectionFlow(BaseClient client)
        : base(client, "baller_collection")
    {
        AddLoading(new CloseBallersUpgradeToCollectionFlow(client));
        AddNext(() => _upgrades.SetSettingsVisibility(isVisible: true));
        AddNext(() => _settings.AllowButtonToShow(canShow: true));
        AddNext(_backButton.HideButton);
        AddNext(_collection.CloseBallersCollection);
        AddNext(() => _upgrades.SetSceneVisibility(isVisible: true));
    }
}

public sealed class CloseBallersUpgradeToCollectionFlow : ScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;

    public CloseBallersUpgradeToCollectionFlow(BaseClient client)
        : base(client, "ballers_upgrade", "baller_collection")
    {
        // Without an answer, the row is as it was.
        AddNext(() => _collection.HandleBallersCollectionRequest(string.Empty));
        AddNext(_collection.LoadBallersCollection);
        AddNext(_upgrades.CloseScene);
        AddParallel(() => _collection.SetBallersCollectionVisibility(isVisible: true));
    }
}

/// <summary>The screen after the match waits behind the upgrades.</summary>
public sealed class OpenBallerUpgradesFromUpgradesWidgetFlow : ToBallersUpgradeFlow
{
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;

    public OpenBallerUpgradesFromUpgradesWidgetFlow(BaseClient client)
        : base(client, "upgrades_ready_widget")
    {
        AddLoading(new CloseBallerUpgradesToUpgradesReadyFlow(client));
        AddNext(() => _settings.AllowButtonToShow(canShow: false));
        AddNext(() => _upgrades.SetSettingsVisibility(isVisible: false));
        AddNext(() => _upgrades.SetSceneVisibility(isVisible: true));
        AddNext(() => _summary.SetSceneVisibility(isVisible: false));
    }
}

/// <summary>The card that led here has done its work and makes room for the one before it.</summary>
public sealed class CloseBallerUpgradesToUpgradesReadyFlow : ScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;

    public CloseBallerUpgradesToUpgradesReadyFlow(BaseClient client)
        : base(client, "ballers_upgrade", "upgrades_ready_widget")
    {
        AddNext(() => _summary.SetSkillzPackWidgetVisibility(isVisible: true));
        AddNext(() => _summary.SetUpgradesReadyWidgetVisibility(isVisible: false));
        AddNext(() => _summary.SetSceneVisibility(isVisible: true));
        AddNext(_upgrades.CloseScene);
    }
}

/// <summary>What was in the pack waits behind the upgrades, and so does the screen on which it was opened.</summary>
public sealed class OpenBallerUpgradesFromPackFlow : ToBallersUpgradeFlow
{
    [Neighbour] private readonly IRewardsModule _rewards = null!;

    public OpenBallerUpgradesFromPackFlow(BaseClient client)
        : base(client, "rewards_pack")
    {
        AddLoading(new CloseBallersUpgradeToPackRewardFlow(client));
        AddNext(_backButton.HideButton);
        AddNext(_rewards.HideRewards);
        AddNext(() => _upgrades.SetSceneVisibility(isVisible: true));
    }
}

public sealed class CloseBallersUpgradeToPackRewardFlow : ScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;

    public CloseBallersUpgradeToPackRewardFlow(BaseClient client)
        : base(client, "ballers_upgrade", "rewards_pack")
    {
        AddNext(_upgrades.CloseScene);
        AddNext(_rewards.ShowRewards);
    }
}

public sealed class CloseBallerScreenToUpgradesFlow : ScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;

    public CloseBallerScreenToUpgradesFlow(BaseClient client)
        : base(client, "baller_screen", "baller_upgrades")
    {
        AddNeeded(_upgrades.LoadScene);
        AddNext(() => _collection.CloseBallerScreen(clearOpenedSkinId: true));
        AddNext(() => _upgrades.SetSceneVisibility(isVisible: true));
    }
}
