using Client.Core;
using Client.Core.Animation;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Ui.Screens;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Collection;

/// <summary>The clothes of an athlete, who wears them on the other half of the screen.</summary>
public sealed class GBSkinSelectionView : GBScreen<IAthleteSkinProvider>
{
    private const float SecondsToChange = 0.12f;

    private readonly List<GBSkinSlot> _slots = [];
    [ViewPart] private readonly Button _closeButton = null!;
    [ViewPart] private readonly ViewItem _skinSlot = null!;
    private string? _templateId;
    private GBSkinSlot? _looked;
    private GBSkinSlot? _tried;
    private float _seconds;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _closeButton.Clicked += Close;
        SubscribeToEvent<UpdateBallerScreenEvent>(e =>
        {
            _templateId ??= e.Athlete.TemplateId;
            if (_templateId != e.Athlete.TemplateId)
            {
                Close();
                return;
            }

            var isNew = _slots.Count == 0;
            for (var i = 0; i < e.Data.Skins?.Count; i++)
            {
                if (i == _slots.Count)
                {
                    _slots.Add(Add<GBSkinSlot>(_skinSlot));
                }

                // Nobody wears anything before they are there.
                var slot = e.Data.Skins[i];
                var isWornByNobody = slot.State == SkinState.Equipped && e.Data.Type != BallerScreenType.Owned;
                _slots[i].Populate(isWornByNobody ? slot with { State = SkinState.AthleteLocked } : slot, e.Athlete);
            }

            if (isNew)
            {
                _slots.FirstOrDefault()?.Focus();
            }
        });
    }

    /// <summary>The athlete tries on what the player looks at, but not everything that the pointer passes on its way.</summary>
    protected override void Update()
    {
        var looked = _slots.Find(slot => slot.IsLookedAt);
        (_looked, _seconds) = (looked, looked == _looked ? _seconds + World.Time.UnscaledDeltaTime : 0f);
        if (_looked != _tried && _seconds >= SecondsToChange)
        {
            _tried = _looked;
            _module.TryOn(_tried?.Slot);
        }
    }

    protected override void ManagedCleanup()
    {
        if (_tried is not null)
        {
            _module.TryOn(null);
        }
    }
}

/// <summary>One skin. A press puts it on, offers it, or says that the athlete comes first.</summary>
public sealed class GBSkinSlot : BaseSceneBehaviour<IAthleteSkinProvider>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly Button _button = null!;
    [ViewPart] private readonly FigureView _portrait = null!;
    [ViewPart] private readonly Label _name = null!;
    [ViewPart] private readonly Label _costText = null!;
    [ViewPart] private readonly Label _unlockAtRankText = null!;

    public SkinSlotData? Slot { get; private set; }

    public bool IsLookedAt => _button is { ShowsFocus: true } or { State: ControlState.Hover or ControlState.Pressed };

    /// <summary>For a player with keys.</summary>
    public void Focus() => World.Input.Focus.Set(_button);

    public void Populate(SkinSlotData slot, CatalogAthleteData athlete)
    {
        var isNew = Slot is null;
        if (Slot?.State == SkinState.Owned && slot.State == SkinState.Equipped)
        {
            _animator.TrySetTrigger("Select");
        }

        Slot = slot;
        _state.Show(slot switch
        {
            { State: not SkinState.AthleteLocked } => $"{slot.State}".ToLowerInvariant(),
            _ when !_module.IsRankReached(slot.SkinData.UnlockAtRank) => "athleteLockedRank",
            { SkinData.GemPrice: > 0 } => "athleteLockedPrice",
            _ => "athleteLocked",
        });
        if (!isNew)
        {
            return;
        }

        var skin = slot.SkinData.Id is { } id ? athlete.GetSkin(id) : null;
        _paint.Show(skin?.Rarity ?? athlete.Rarity);
        _name.Text = athlete.NameIn(skin?.Id);
        _costText.Text = $"{slot.SkinData.GemPrice:N0}";
        _unlockAtRankText.Text = $"rank {slot.SkinData.UnlockAtRank}";
        _module.RequestPortrait(slot.SkinData.Id ?? athlete.TemplateId, _portrait.SceneObject.InstanceId).Forget();
    }

    protected override void ManagedAwake() => _button.Clicked += () =>
    {
        switch (Slot!.State)
        {
            case SkinState.Owned:
                _module.EquipSkin(Slot).Forget();
                break;
            case SkinState.Locked or SkinState.Purchasable:
                StartRoutine(TapAndOffer(Slot));
                break;
            case SkinState.AthleteLocked:
                _animator.TrySetTrigger("LockedClicked");
                InterfaceSound.Refuse();
                _module.ShowWayToBaller().Forget();
                break;
        }
    };

    private IEnumerator<Wait> TapAndOffer(SkinSlotData slot)
    {
        yield return Wait.For(_animator.PlayToEnd("Tap"));
        _module.ShowSkinOfferPopup(slot).Forget();
    }
}

/// <summary>A skin to be bought or waited for, worn by its athlete.</summary>
public sealed class GBSkinOfferPopup : GBScreen<IAthleteSkinProvider>
{
    [ViewPart] private readonly States _offer = null!;
    [ViewPart] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly FigureView _athleteIcon = null!;
    [ViewPart] private readonly Label _name = null!;
    [ViewPart] private readonly Label _athleteName = null!;
    [ViewPart] private readonly Label _description = null!;
    [ViewPart] private readonly Label _requiredRankText = null!;
    [ViewPart("gemCostLabel")] private readonly List<Label> _costs = [];
    [ViewPart] private readonly Button _purchaseButton = null!;
    [ViewPart] private readonly Button _notEnoughGemsButton = null!;
    [ViewPart] private readonly Button _closeButton = null!;
    [ViewPart] private readonly InnerPopup _confirmContainer = null!;
    [ViewPart] private readonly Label _confirmCost = null!;
    [ViewPart] private readonly Button _confirmButton = null!;
    [ViewPart] private readonly Button _closeConfirmButton = null!;

    public string SkinId { get; private set; } = string.Empty;

    /// <param name="slot">What is offered.</param>
    /// <param name="athlete">Whose skin it is.</param>
    /// <param name="isOwned">Whether the player has the athlete, who comes first.</param>
    /// <param name="skin">What it is called, and how rare it is.</param>
    /// <param name="description">What the athlete says in it.</param>
    public void Populate(SkinSlotData slot, CatalogAthleteData athlete, bool isOwned, AthleteSkinData skin, string description)
    {
        var price = slot.SkinData.GemPrice;
        SkinId = skin.Id;
        Show(slot);
        _paint.Show(skin.Rarity);
        (_name.Text, _athleteName.Text, _description.Text) = (skin.Name, $"for {athlete.BallerName}", description);
        _requiredRankText.Text = $"rank {slot.SkinData.UnlockAtRank}";
        _costs.ForEach(label => label.Text = $"{price:N0}");
        _confirmCost.Text = $"{price:N0} gems?";
        _module.RequestSkin(skin.Id, _athleteIcon.SceneObject.InstanceId).Forget();
        _confirmButton.Clicked += () => _module.PurchaseSkin(slot).Forget();
        if (isOwned)
        {
            _purchaseButton.Clicked += () =>
            {
                _confirmContainer.Show();
                World.Input.Focus.Set(_confirmButton);
            };

            // The offer stays open until there are gems enough.
            _notEnoughGemsButton.Clicked += () => _module.PurchaseSkin(slot).Forget();
        }
        else
        {
            _purchaseButton.Clicked += Close;
            _notEnoughGemsButton.Clicked += Close;
        }

        SubscribeToEvent<UpdateBallerScreenEvent>(e => Show(e.Data.Skins?.Find(other => other.SkinData.Id == skin.Id) ?? slot));
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _closeButton.Clicked += Close;
        _closeConfirmButton.Clicked += _confirmContainer.Hide;
    }

    private void Show(SkinSlotData slot)
    {
        if (slot.State is SkinState.Locked or SkinState.Purchasable)
        {
            _offer.Show(
                slot.State == SkinState.Locked ? "locked"
                : _module.HasEnoughGems(slot.SkinData.GemPrice) ? "purchasable"
                : "notEnoughGems");
        }
        else
        {
            Close();
        }
    }
}
