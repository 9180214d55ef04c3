using Client.Core;
using Client.Ui.Sound;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>What the athlete on the screen wears, or tries on while the player looks through the skins.</summary>
public sealed class GBBallerSkins : BaseSceneBehaviour<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly FigureView _athlete = null!;
    [ViewPart] private readonly Label _infoLabel = null!;
    [ViewPart] private readonly Button _showSkinsButton = null!;
    [ViewPart("showSkinsButton")] private readonly Label _skinsText = null!;
    [ViewPart] private readonly GBSkinSelectionView _skinSelectionView = null!;
    [ViewPart] private readonly GBGemPurchase? _gemPurchaseContainer;
    private IReadOnlyList<SkinSlotViewData> _skins = [];
    private bool _isUnlocked;
    private string _templateId = string.Empty;
    private string _tagline = string.Empty;
    private string? _look;

    private string WornLook => _skins.FirstOrDefault(skin => skin.State == SkinState.Equipped)?.SkinId ?? _templateId;

    /// <param name="templateId">Whose they are.</param>
    /// <param name="athleteTagline">What the athlete says in the one that is worn.</param>
    /// <param name="isUnlocked">Whether the player has the athlete.</param>
    /// <param name="skins">All there are.</param>
    public void Populate(string templateId, string athleteTagline, bool isUnlocked, IReadOnlyList<SkinSlotViewData> skins)
    {
        (_templateId, _tagline, _isUnlocked, _skins) = (templateId, athleteTagline, isUnlocked, skins);
        _infoLabel.Text = athleteTagline;
        _showSkinsButton.SceneObject.SetActive(skins.Count > 0);
        _skinsText.Text = $"Skins {skins.Count(skin => skin.State is SkinState.Owned or SkinState.Equipped)}/{skins.Count}";
        if (_skinSelectionView.IsOpen)
        {
            _skinSelectionView.Populate(isUnlocked, skins);
        }

        // Whoever has just come is dressed already.
        _look ??= WornLook;
        ShowLook(WornLook);
    }

    protected override void ManagedAwake()
    {
        _showSkinsButton.Clicked += () =>
        {
            // The button beside it takes it away as well.
            if (_skinSelectionView.IsOpen)
            {
                _skinSelectionView.CloseView(playAfterEffects: false);
            }
            else
            {
                Show();
            }
        };
        _skinSelectionView.TriedOn += TryOn;
        _skinSelectionView.OnSelectionViewHided += playAfterEffects =>
        {
            if (playAfterEffects)
            {
                _gemPurchaseContainer?.PumpButtons();
            }
        };
        SubscribeToEvent<ShowSkinSelectionEvent>(_ => Show());
        SubscribeToEvent<SkinEquippedEvent>(e =>
        {
            _skins = [.. _skins.Select(skin => skin.WhenWorn(e.SkinId))];
            _infoLabel.Text = _tagline = e.AthleteTagline;

            _look = e.SkinId;
        });
        SubscribeToEvent<CloseSkinOfferEvent>(e =>
        {
            if (!e.AthleteOwned)
            {
                // There the way to the athlete waits, who comes first.
                _skinSelectionView.CloseView(playAfterEffects: false);
            }
        });
    }

    private void Show()
    {
        if (!_skinSelectionView.IsOpen)
        {
            _skinSelectionView.Populate(_isUnlocked, _skins);
            _skinSelectionView.Show();
        }
    }

    /// <param name="skin">None when it has been seen how it looks.</param>
    private void TryOn(SkinSlotViewData? skin)
    {
        _infoLabel.Text = skin?.Tagline ?? _tagline;
        if (ShowLook(skin?.SkinId ?? WornLook))
        {
            InterfaceSound.Play("swish");
        }
    }

    /// <returns>Whether the athlete looked different before.</returns>
    private bool ShowLook(string look)
    {
        if (_look == look)
        {
            return false;
        }

        _look = look;
        (look == WornLook ? _module.RequestAthlete(_athlete.SceneObject.InstanceId) : _module.RequestSkin(look, _athlete.SceneObject.InstanceId))
            .Forget();
        return true;
    }
}
