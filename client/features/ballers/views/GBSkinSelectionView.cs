using Client.Core;
using Client.Core.Animation;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>One skin, as it can be had.</summary>
/// <param name="State">Whether it is worn, owned, for sale or not yet to be had.</param>
/// <param name="SkinId">The athlete's own id for the own look.</param>
/// <param name="Name">What the athlete is called in it.</param>
/// <param name="Portrait">What it looks like.</param>
/// <param name="Alignment">How the picture lies in its frame.</param>
/// <param name="Rarity">How rare it is.</param>
/// <param name="TemplateId">Whose it is.</param>
/// <param name="RequiredRank">From which rank on it can be bought.</param>
/// <param name="AthleteOwned">Whether the player has the athlete, who comes first.</param>
public sealed record SkinSlotViewData(
    SkinState State,
    string SkinId,
    string Name,
    FigureLook Portrait,
    AlignmentParameters Alignment,
    AthleteRarity Rarity,
    string TemplateId,
    int RequiredRank,
    bool AthleteOwned)
{
    public int Cost { get; init; }

    public int CurrentRank { get; init; }

    /// <summary>The same slot as soon as that skin is worn. What the player does not own stays as it is.</summary>
    public SkinSlotViewData WhenWorn(string skinId) => State is SkinState.Owned or SkinState.Equipped
        ? this with { State = SkinId == skinId ? SkinState.Equipped : SkinState.Owned }
        : this;
}

/// <summary>The clothes of an athlete, who wears one of them on the other half of the screen.</summary>
public sealed class GBSkinSelectionView : BaseSceneBehaviour<IAthleteSkinProvider>
{
    private readonly List<GBSkinSlot> _skinSlots = [];
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart("drawer")] private readonly CanvasGroup _canvasGroup = null!;
    [ViewPart] private readonly Button _closeButton = null!;
    [ViewPart] private readonly ViewItem _skinSlot = null!;

    /// <summary>It has gone. The flag tells whether it has made room for the way to the athlete, who comes first.</summary>
    public event Action<bool>? OnSelectionViewHided;

    /// <summary>Not when it is on its way out.</summary>
    public bool IsOpen => SceneObject.IsActive && _canvasGroup.IsInteractable;

    public void Populate(bool isUnlocked, IReadOnlyList<SkinSlotViewData> skins)
    {
        for (var i = 0; i < skins.Count; i++)
        {
            if (i == _skinSlots.Count)
            {
                _skinSlots.Add(Add<GBSkinSlot>(_skinSlot));
                _skinSlots[i].OnLockedAthletePressed += OnLockedAthletePressed;
            }

            // An athlete whom the player does not have wears nothing of the player's.
            _skinSlots[i].Populate(
                !isUnlocked && skins[i].State == SkinState.Equipped ? skins[i] with { State = SkinState.AthleteLocked } : skins[i]);
        }
    }

    public void Show()
    {
        // It may be on its way out.
        StopAllRoutines();
        SceneObject.SetActive(true);
        _canvasGroup.SetUsable(true);
        StartRoutine(Arrive());
    }

    public void CloseView(bool playAfterEffects)
    {
        if (IsOpen)
        {
            StopAllRoutines();
            _canvasGroup.SetUsable(false);
            StartRoutine(Hide(playAfterEffects));
        }
    }

    protected override void ManagedAwake() => _closeButton.Clicked += () => CloseView(playAfterEffects: false);

    private void OnLockedAthletePressed(bool owned)
    {
        if (!owned)
        {
            CloseView(playAfterEffects: true);
        }
    }

    /// <summary>On their way in, the clothes cannot keep the focus. It begins with those that are worn: pressing on changes nothing.</summary>
    private IEnumerator<Wait> Arrive()
    {
        _animator.Play("Show");
        yield return Wait.For(_animator.WaitForAnimationEnd("Show"));
        (_skinSlots.Find(slot => slot.IsWorn) ?? _skinSlots.FirstOrDefault())?.Focus();
    }

    private IEnumerator<Wait> Hide(bool playAfterEffects)
    {
        yield return Wait.For(_animator.PlayToEnd("Hide"));
        SceneObject.SetActive(false);
        OnSelectionViewHided?.Invoke(playAfterEffects);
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
    private SkinSlotViewData _viewData = null!;

    /// <summary>Tells whether the player has the athlete.</summary>
    public event Action<bool>? OnLockedAthletePressed;

    public bool IsWorn => _viewData.State == SkinState.Equipped;

    /// <summary>For a player with keys.</summary>
    public void Focus() => World.Input.Focus.Set(_button);

    public void Populate(SkinSlotViewData viewData)
    {
        _viewData = viewData;
        _paint.Show(viewData.Rarity);
        _portrait.Show(viewData.Portrait, viewData.Alignment);
        (_name.Text, _costText.Text) = (viewData.Name, $"{viewData.Cost:N0}");
        _unlockAtRankText.Text = $"rank {viewData.RequiredRank}";
        _state.Show(viewData switch
        {
            { State: not SkinState.AthleteLocked } => $"{viewData.State}".ToLowerInvariant(),
            _ when viewData.CurrentRank < viewData.RequiredRank => "athleteLockedRank",
            { Cost: > 0 } => "athleteLockedPrice",
            _ => "athleteLocked",
        });
    }

    protected override void ManagedAwake()
    {
        _button.Clicked += OnButtonClicked;
        SubscribeToEvent<SkinEquippedEvent>(e =>
        {
            var (before, now) = (_viewData.State, _viewData.WhenWorn(e.SkinId));
            Populate(now);
            if (before != now.State && now.State == SkinState.Equipped)
            {
                _animator.TrySetTrigger("Select");
            }
        });
    }

    private void OnButtonClicked()
    {
        switch (_viewData.State)
        {
            case SkinState.Owned:
                _module.EquipSkin(_viewData.SkinId, _viewData.TemplateId, _viewData.Name).Forget();
                break;
            case SkinState.Locked or SkinState.Purchasable:
                StartRoutine(TapAndOffer());
                break;
            case SkinState.AthleteLocked:
                _animator.TrySetTrigger("LockedClicked");
                InterfaceSound.Refuse();
                OnLockedAthletePressed?.Invoke(_viewData.AthleteOwned);
                break;
        }
    }

    private IEnumerator<Wait> TapAndOffer()
    {
        yield return Wait.For(_animator.PlayToEnd("Tap"));
        _module.ShowSkinOfferPopup(_viewData.SkinId, _viewData.TemplateId, _viewData.AthleteOwned);
    }
}
