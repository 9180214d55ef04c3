using System.Globalization;
using Client.Core;
using Client.Core.Flows;
using Client.Features.Ballers.Flows;
using Client.Features.Rewards.Shop;
using Client.Features.Skills;
using Client.Ui.Screens;
using Client.Ui.Widgets;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>On something that the athlete on the screen can do.</summary>
public abstract class GBSkillPopup(BallersCollectionActionType type) : SkillPopup<IBallersCollectionModuleInternal>
{
    protected SkillsDetails _skillData = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<ShowPopupEvent>(e =>
        {
            if (e.PopupType == type)
            {
                _skillData = e.SkillDetails;
                Show(e.SkillName);
                Open(e.SkillCardPreview);
            }
        });
        SubscribeToEvent<ClosePopupEvent>(e =>
        {
            if (e.PopupTypeToClose == type)
            {
                CloseWindow();
            }
        });
    }

    protected override Task ShowInfo() => _module.ShowInfoPopup(_skillData.Id);

    protected abstract void Show(string skillName);
}

/// <summary>On its next level.</summary>
public sealed class GBUpgradeSkillPopup() : GBSkillPopup(BallersCollectionActionType.Upgrade)
{
    [ViewPart("newLevelLabel")] private readonly Label _levelLabel = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _confirmButton.Clicked += OnUpgradeClicked;
    }

    protected override void Show(string skillName)
    {
        _skillName.Text = skillName;
        _levelLabel.Text = $"upgrade to level {_skillData.Upgrade?.NextLevel}";
    }

    private void OnUpgradeClicked() => _module.PerformSkillUpgrade(_skillData).Forget();
}

/// <summary>On learning it.</summary>
public sealed class GBEquipSkillPopup() : GBSkillPopup(BallersCollectionActionType.Equip)
{
    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _confirmButton.Clicked += OnFuseClicked;
    }

    protected override void Show(string skillName) => _skillName.Text = $"fuse {skillName}";

    private void OnFuseClicked() => _module.PerformEquip(_skillData).Forget();
}

/// <summary>Asks before gems are spent on an athlete. What lies behind it steps back meanwhile.</summary>
public sealed class GBConfirmGemPurchasePopup : GBPopup<IBallersCollectionModuleInternal>
{
    private const float SecondsToFade = 0.2f;

    [ViewPart] private readonly Label _gemsCost = null!;
    [ViewPart] private readonly Button _confirmButton = null!;

    /// <summary>The name of what lies behind it, beside it in its view.</summary>
    [ViewSetting("canvasGroupToFade")] private readonly string _behind = string.Empty;
    private CanvasGroup _canvasGroupToFade = null!;
    private Action? _purchase;

    /// <param name="gemsCost">As it is written.</param>
    /// <param name="signature">What the server offers.</param>
    /// <param name="openSource">Where the athlete was chosen.</param>
    /// <param name="athleteTemplateId">Who it is.</param>
    /// <param name="backSequence">Where the back button leads there.</param>
    public void SetupPopup(
        string gemsCost, string signature, BallerScreenOpeningSource openSource, string athleteTemplateId, SequenceFlow? backSequence)
    {
        _gemsCost.Text = gemsCost;
        _purchase = () => _module.OnGemPurchaseButtonClicked(signature, openSource, athleteTemplateId, backSequence).Forget();
    }

    public void ShowConfirmPopup()
    {
        Open();
        FadeCanvasGroup(0.5f, blockRaycasts: false);
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _canvasGroupToFade = SceneObject.Parent!.Find(_behind)!.GetComponent<CanvasGroup>()!;
        _confirmButton.Clicked += () =>
        {
            // At once, and not when the popup has gone: until then there would be ways to other rooms.
            _purchase?.Invoke();
            CloseWindow();
        };
    }

    protected override void OnClosing() => FadeCanvasGroup(1f, blockRaycasts: true);

    private void FadeCanvasGroup(float alpha, bool blockRaycasts)
    {
        World.Tweens.Kill(_canvasGroupToFade);
        World.Tweens.Value(_canvasGroupToFade.Alpha, alpha, SecondsToFade, value => _canvasGroupToFade.Alpha = value)
            .With(Ease.Linear).For(_canvasGroupToFade);
        _canvasGroupToFade.BlocksTouches = blockRaycasts;
    }
}

public enum NotEnoughGemsPopupType
{
    /// <summary>Over a whole screen, which waits.</summary>
    FullScreen = 0,

    /// <summary>Over another popup, to which it points.</summary>
    Popup = 1,
}

/// <summary>Says how many gems are missing, sells them, and knows where there are more.</summary>
public sealed class GBNotEnoughGemsPopup : GBPopup<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly States _type = null!;
    [ViewPart("popup")] private readonly SceneObject _window = null!;
    [ViewPart] private readonly SceneObject _fullScreenTransform = null!;
    [ViewPart] private readonly SceneObject _popupTransform = null!;
    [ViewPart] private readonly Label _descriptionLabel = null!;
    [ViewPart] private readonly Button _openShopButton = null!;
    [ViewSetting] private readonly string _descriptionFormat = "{0}";

    /// <summary>Where the shop puts the gems that are for sale.</summary>
    [ViewPart("offerPlaceholder")]
    public FlexPlaceholder OfferFlexPlaceholder { get; private set; } = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _openShopButton.Clicked += OnOpenShopButtonPressed;
        SubscribeToEvent<NotEnoughGemsPurchaseCompletedEvent>(e =>
        {
            // What was for sale last may still be on its way out.
            Clear(OfferFlexPlaceholder.SceneObject.Children.SkipLast(1));
            _type.Show(e.Type);
            _window.SetParent(e.Type == NotEnoughGemsPopupType.Popup ? _popupTransform : _fullScreenTransform, keepWorldPose: false);
            _descriptionLabel.Text = e.MissingGemsAmount > 0
                ? string.Format(CultureInfo.InvariantCulture, _descriptionFormat, $"{e.MissingGemsAmount:N0}")
                : "You need more gems.";
            Open();
            if (OfferFlexPlaceholder.SceneObject.GetComponentInChildren<Button>() is { } offer)
            {
                World.Input.Focus.Set(offer);
            }
        });
        SubscribeToEvent<ClosePopupEvent>(e =>
        {
            if (e.PopupTypeToClose == BallersCollectionActionType.None)
            {
                CloseWindow();
            }
        });
    }

    /// <summary>Next time there may be other gems for sale.</summary>
    protected override void OnHidden() => Clear(OfferFlexPlaceholder.SceneObject.Children);

    private static void Clear(IEnumerable<SceneObject> offers)
    {
        foreach (var offer in offers.ToArray())
        {
            offer.Destroy();
        }
    }

    private void OnOpenShopButtonPressed()
    {
        CloseWindow();
        _module.OpenShopScene(BallerScreenOpeningSource.BallerScreen, ShopAnchor.Gems).Forget();
    }
}
