using System.Numerics;
using Client.Features.Rewards.Purchasing;
using Client.Ui.Screens;
using Client.Ui.Toolkit;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards.Shop;

/// <summary>The shop's one long row. The tabs jump to their part of it, and follow when it is scrolled.</summary>
public sealed class GBLobbyShop : GBScreen<IShopModuleInternal>
{
    private const float JumpSeconds = 0.5f;
    private const float FadeSeconds = 0.3f;

    private readonly Dictionary<string, PurchaseWidget> _purchaseWidgets = [];
    [ViewPart] private readonly CanvasGroup _mainBodyCanvas = null!;
    [ViewPart] private readonly ScrollView _shopScrollRect = null!;
    [ViewPart] private readonly GBShopAnchorButton _offersSectionAnchor = null!;
    [ViewPart] private readonly GBShopAnchorButton _energySectionAnchor = null!;
    [ViewPart] private readonly GBShopAnchorButton _gemsSectionAnchor = null!;
    [ViewPart] private readonly FlexPlaceholder _offersSectionWidgetPlaceholder = null!;
    [ViewPart] private readonly FlexPlaceholder _energySectionWidgetPlaceholder = null!;
    [ViewPart] private readonly SceneObject _gemsSectionContainer = null!;
    [ViewPart] private readonly FlexPlaceholder _gemsTopSectionWidgetPlaceholder = null!;
    [ViewPart] private readonly FlexPlaceholder _gemsBottomSectionWidgetPlaceholder = null!;
    [ViewPart] private readonly SceneObject _offersGroup = null!;
    [ViewPart] private readonly SceneObject _energyGroup = null!;
    [ViewPart] private readonly SceneObject _gemsGroup = null!;
    [ViewPart] private readonly PurchaseErrorPopup _errorPurchase = null!;
    [ViewPart] private readonly GBShopEnergyBalance _energyBalance = null!;
    [ViewPart] private readonly GBShopAthleteXpBalance _athleteXpBalance = null!;
    [ViewPart] private readonly GBShopGemsBalance _gemsBalance = null!;
    private IReadOnlyList<Section> _sections = [];
    private PurchaseWidget? _errorHappenedWidget;

    /// <summary>While it runs, the tabs do not follow.</summary>
    private Tween? _anchorJump;
    private Tween? _fade;

    public IFlexPlaceholder OffersFlexPlaceholder => _offersSectionWidgetPlaceholder;

    public IFlexPlaceholder EnergyFlexPlaceholder => _energySectionWidgetPlaceholder;

    public IFlexPlaceholder GemsTopFlexPlaceholder => _gemsTopSectionWidgetPlaceholder;

    public IFlexPlaceholder GemsBottomFlexPlaceholder => _gemsBottomSectionWidgetPlaceholder;

    private Canvas Canvas => SceneObject.GetComponent<Canvas>()!;

    /// <summary>The parts that have something to sell.</summary>
    private IEnumerable<Section> Stocked => _sections.Where(section => section.Group.IsActive);

    /// <summary>For offers whose time is over.</summary>
    [Operation]
    public void Restock() => _module.Restock();

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        Canvas.IsEnabled = false;
        _sections =
        [
            new(ShopAnchor.Offers, _offersSectionAnchor, _offersGroup, _offersSectionWidgetPlaceholder.SceneObject),
            new(ShopAnchor.Energy, _energySectionAnchor, _energyGroup, _energySectionWidgetPlaceholder.SceneObject),
            new(ShopAnchor.Gems, _gemsSectionAnchor, _gemsGroup, _gemsSectionContainer),
        ];
        foreach (var section in _sections)
        {
            section.Anchor.OnSelected += () => JumpTo(section);
        }

        foreach (var balance in new ShopComponentPlaceholder[] { _energyBalance, _athleteXpBalance, _gemsBalance })
        {
            balance.OnButtonClicked += () => SelectAnchor(balance.Room, keepsPlace: true);
        }

        _shopScrollRect.PositionChanged += OnScrollRectScrolled;
        _errorPurchase.TriedAgain += OnTryAgainPressed;
        SubscribeToEvents();
    }

    private void SubscribeToEvents()
    {
        SubscribeToEvent<CloseShopEvent>(_ => Close());
        SubscribeToEvent<ShopVisibilityEvent>(OnVisibilityChanged);
        SubscribeToEvent<PopulateShopStructureEvent>(PopulateStructure);
        SubscribeToEvent<AddPurchaseWidgetEvent>(e => _purchaseWidgets[e.OfferId] = e.FlexWidget);
        SubscribeToEvent<FindPurchaseWidgetEvent>(e => e.FlexWidget = IsClosing ? e.FlexWidget : _purchaseWidgets.GetValueOrDefault(e.OfferId));
        SubscribeToEvent<FindShopGbEvent>(e => e.Shop = IsClosing ? e.Shop : this);
        SubscribeToEvent<ShowPurchaseErrorEvent>(e =>
        {
            _errorHappenedWidget = e.Widget;
            _errorPurchase.Show();
        });
    }

    /// <summary>Scrolls to the part that the player has come for, if something is sold there today.</summary>
    private void OnVisibilityChanged(ShopVisibilityEvent e)
    {
        _mainBodyCanvas.SetUsable(e.Visible);
        _fade?.Kill();
        if (!e.Visible)
        {
            _fade = Fade(_mainBodyCanvas.Alpha, 0f, FadeSeconds * _mainBodyCanvas.Alpha).Then(() => Canvas.IsEnabled = false);
            return;
        }

        Canvas.IsEnabled = true;
        _mainBodyCanvas.Alpha = 0f;
        _fade = Fade(0f, 1f, FadeSeconds);
        SelectAnchor(e.ShowedAnchor, keepsPlace: false);
    }

    private Tween Fade(float from, float to, float seconds) =>
        World.Tweens.Value(from, to, seconds, alpha => _mainBodyCanvas.Alpha = alpha).InRealTime().For(_mainBodyCanvas);

    private void SelectAnchor(ShopAnchor place, bool keepsPlace)
    {
        var section = Stocked.FirstOrDefault(section => section.Place == place) ?? Stocked.FirstOrDefault();
        if (section is not null && !(keepsPlace && section.Anchor.IsSelected))
        {
            World.Layout.Run();
            section.Anchor.Select(invokeCallback: true);
        }
    }

    private void PopulateStructure(PopulateShopStructureEvent e)
    {
        Show(_offersSectionAnchor, _offersGroup, e.OfferWidgetsVisible);
        Show(_energySectionAnchor, _energyGroup, e.EnergyWidgetsVisible);
        Show(_gemsSectionAnchor, _gemsGroup, e.GemsWidgetsVisible);
        foreach (var gone in _purchaseWidgets.Keys.Except(e.ExistingOfferIds).ToArray())
        {
            _purchaseWidgets[gone].SceneObject.Destroy();
            _purchaseWidgets.Remove(gone);
        }

        static void Show(GBShopAnchorButton anchor, SceneObject group, bool isVisible)
        {
            anchor.SceneObject.SetActive(isVisible);
            group.SetActive(isVisible);
        }
    }

    private void OnTryAgainPressed() => _errorHappenedWidget?.RetryPressed();

    private void JumpTo(Section section)
    {
        section.Group.GetComponentInChildren<PurchaseWidget>()?.Focus();
        _anchorJump?.Kill();
        _anchorJump = _shopScrollRect.HorizontalJumpToLeftWithTween(section.Group.GetComponent<RectTransform>()!, JumpSeconds, Ease.OutQuart);
        StartRoutine(FollowAfter(_anchorJump));
    }

    /// <summary>The row tells of the last step of a jump when that is over already.</summary>
    private IEnumerator<Wait> FollowAfter(Tween jump)
    {
        yield return Wait.Until(() => !jump.IsRunning);
        _anchorJump = _anchorJump == jump ? null : _anchorJump;
    }

    /// <summary>The tab of the nearest section is the chosen one, and that of the gems where there is none.</summary>
    private void OnScrollRectScrolled(Vector2 position)
    {
        if (_anchorJump is not null)
        {
            return;
        }

        var (offers, energy, gems) = (DistanceOf(_sections[0]), DistanceOf(_sections[1]), DistanceOf(_sections[2]));
        var nearest = offers < gems && offers < energy && _sections[0].Group.IsActive ? _sections[0]
            : energy < gems && energy < offers && _sections[1].Group.IsActive ? _sections[1]
            : _sections[2];
        if (nearest.Group.IsActive)
        {
            nearest.Anchor.Select(invokeCallback: false);
        }
    }

    /// <summary>The view's file says at which point each of them lies.</summary>
    private float DistanceOf(Section section) =>
        Vector3.Distance(section.Content.Transform.Position, _shopScrollRect.SceneObject.Transform.Position);

    /// <summary>A part of the row, and the tab that leads to it.</summary>
    private sealed record Section(ShopAnchor Place, GBShopAnchorButton Anchor, SceneObject Group, SceneObject Content);
}
