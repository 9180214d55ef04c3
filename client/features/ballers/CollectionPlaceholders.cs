/*
 * Ties views of the collection screen to its module and balances. The classes without a body only
 * give generic or shared behaviour a concrete type of its own. The upgrades placeholder shows one
 * of two contents by a single flag, and each of its two buttons has its own handler.
 */
using Client.Features.Lobby;
using Client.Ui.Screens;
using Client.Ui.Widgets.Components;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers;

public sealed class BallersCollectionComponentParent : ComponentParentBehaviour<IBallersCollectionModuleInternal>;

public sealed class GemsBalancePlaceholder : GBBalance;

/// <summary>Stars are the experience of all athletes.</summary>
public sealed class AthleteXPBalancePlaceholder : GBBalance;

/// <summary>The way from the collection to all upgrades. Without any, a press tells where they come from.</summary>
public sealed class ShowUpgradesComponentPlaceholder
    : ComponentPlaceholder<IBallersCollectionModuleInternal, ShowAthleteUpgradesComponentData>
{
    [ViewPart] private readonly States _content = null!;
    [ViewPart] private readonly Button _showUpgradesButton = null!;
    [ViewPart] private readonly Button _showHintButton = null!;
    [ViewPart] private readonly BriefMessage _hintGroup = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        // _module is read here, not at the press, so it must be set by the time this line runs.
        _showUpgradesButton.Clicked += _module.OpenUpgradesScene;
        _showHintButton.Clicked += OnHintClicked;
    }

    /// <summary>
    /// Only switches the content; the handlers stay attached in both states.
    /// </summary>
    protected override void Populate(ShowAthleteUpgradesComponentData data) => _content.Show(data.IsAvailable ? "hasUpgrades" : "noUpgrades");

    private void OnHintClicked() => _hintGroup.Show();
}
