using Client.Core;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>What there is to wear for the athlete on the screen, and what they say in it.</summary>
public sealed class GBBallerSkins : BaseSceneBehaviour<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly Label _infoLabel = null!;
    [ViewPart] private readonly Button _showSkinsButton = null!;
    [ViewPart] private readonly GBSkinSelectionView _skinSelectionView = null!;
    [ViewPart] private readonly GBGemPurchase? _gemPurchaseContainer;
    [ViewPart] private readonly GBBallerUnlockWay? _unlockWay;

    /// <param name="athleteTagline">What the athlete says in the one that is worn.</param>
    /// <param name="isUnlocked">Whether the player has the athlete.</param>
    /// <param name="skins">All there are.</param>
    public void Populate(string athleteTagline, bool isUnlocked, IReadOnlyList<SkinSlotViewData> skins)
    {
        _infoLabel.Text = athleteTagline;
        _showSkinsButton.SceneObject.SetActive(skins.Count > 0);
        _skinSelectionView.Populate(isUnlocked, skins);
    }

    protected override void ManagedAwake()
    {
        _showSkinsButton.Clicked += _skinSelectionView.Show;
        _skinSelectionView.OnSelectionViewHided += playAfterEffects =>
        {
            if (playAfterEffects)
            {
                _gemPurchaseContainer?.PumpButtons();
                _unlockWay?.PumpRank();
            }
        };
        SubscribeToEvent<ShowSkinSelectionEvent>(_ => _skinSelectionView.Show());
        SubscribeToEvent<SkinEquippedEvent>(e => _infoLabel.Text = e.AthleteTagline);
        SubscribeToEvent<CloseSkinOfferEvent>(e =>
        {
            if (!e.AthleteOwned)
            {
                // There the way to the athlete waits, who comes first.
                _skinSelectionView.CloseView(playAfterEffects: false);
            }
        });
    }
}
