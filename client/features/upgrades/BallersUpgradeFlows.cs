using Client.Core;
using Client.Features.Collection;
using Client.Features.Rewards;
using Client.Features.Summary;
using Client.Ui.Screens;

namespace Client.Features.Upgrades;

public sealed class OpenBallersUpgradeFlow : ScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;

    public OpenBallersUpgradeFlow(BaseClient client)
        : base(client, "manage_team", "baller_upgrades")
    {
        AddNeeded(_upgrades.LoadScene);
        AddNext(_collection.CloseBallersCollection);
    }
}

public sealed class CloseBallersUpgradeToCollectionFlow : ScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;

    public CloseBallersUpgradeToCollectionFlow(BaseClient client)
        : base(client, "baller_upgrades", "manage_team")
    {
        AddNeeded(() => _collection.LoadBallersCollection());
        AddNext(_upgrades.CloseScene);
    }
}

/// <summary>The screen after the match waits behind the upgrades.</summary>
public sealed class OpenBallerUpgradesFromUpgradesWidgetFlow : ScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;

    public OpenBallerUpgradesFromUpgradesWidgetFlow(BaseClient client)
        : base(client, "upgrades_ready_widget", "upgrade_ballers")
    {
        AddNeeded(_upgrades.LoadScene);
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

/// <summary>What was in the pack waits behind the upgrades.</summary>
public sealed class OpenBallerUpgradesFromPackFlow : ScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;

    public OpenBallerUpgradesFromPackFlow(BaseClient client)
        : base(client, "rewards_pack", "upgrade_ballers")
    {
        AddNext(() => _upgrades.SetCloseFlow(new CloseBallersUpgradeToPackRewardFlow(client)));
        AddNeeded(_upgrades.LoadScene);
        AddNext(_rewards.HideRewards);
    }
}

public sealed class CloseBallersUpgradeToPackRewardFlow : ScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;

    public CloseBallersUpgradeToPackRewardFlow(BaseClient client)
        : base(client, "ballers_upgrade", "rewards_pack")
    {
        AddNext(_rewards.ShowRewards);
        AddNext(_upgrades.CloseScene);
    }
}

public sealed class OpenBallerScreenFromUpgradesFlow : ToBallerScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;

    public OpenBallerScreenFromUpgradesFlow(BaseClient client, string templateId)
        : base(client, "baller_upgrades", templateId, new CloseBallerScreenToUpgradesFlow(client)) => AddNext(_upgrades.CloseScene);
}

public sealed class CloseBallerScreenToUpgradesFlow : ScreenFlow
{
    [Neighbour] private readonly IBallersUpgradeModule _upgrades = null!;
    [Neighbour] private readonly IBallerScreenModule _ballerScreen = null!;

    public CloseBallerScreenToUpgradesFlow(BaseClient client)
        : base(client, "baller_screen", "baller_upgrades")
    {
        AddNeeded(_upgrades.LoadScene);
        AddNext(_ballerScreen.CloseBallerScreen);
    }
}
