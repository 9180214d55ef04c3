using System.Globalization;
using Client.Core;
using Client.Core.Flows;
using Client.Features.Athletes;
using Client.Features.Ballers.Flows;
using Client.Features.Rewards.Shop;
using Client.Features.Skills;
using Client.Ui.Widgets;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>Comes up over an athlete, and goes with them.</summary>
public abstract class GBSkillPopup(BallersCollectionActionType type) : SkillPopup<IBallersCollectionModuleInternal>
{
    protected SkillsDetails _skillData = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<CloseBallerScreenEvent>(_ => Close());
        SubscribeToEvent<SetBallerScreenVisibilityEvent>(e => SetVisible(e.IsVisible));
        SubscribeToEvent<ShowPopupEvent>(e =>
        {
            if (e.PopupType == type && !IsClosing)
            {
                _skillData = e.SkillDetails;
                ShowCard(e.SkillCardPreview);
                Show(e.SkillName);
            }
        });
        SubscribeToEvent<ClosePopupEvent>(e =>
        {
            if (e.PopupTypeToClose == type)
            {
                Close();
            }
        });
    }

    protected override Task ShowInfo() => _module.ShowInfoPopup(_skillData.Id);

    protected abstract void Show(string skillName);
}

/// <summary>On its next level.</summary>
public sealed class GBUpgradeSkillPopup() : GBSkillPopup(BallersCollectionActionType.Upgrade)
{
    [ViewPart] private readonly Label _levelLabel = null!;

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

/// <summary>Asks before gems are spent on an athlete.</summary>
public sealed class GBConfirmGemPurchasePopup : GBBallerScreenPart<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly Label _question = null!;
    [ViewPart] private readonly Label _gemsCost = null!;
    [ViewPart] private readonly Button _confirmButton = null!;
    [ViewPart] private readonly Button _closeButton = null!;

    /// <param name="gemsCost">As it is written.</param>
    /// <param name="signature">What the server offers.</param>
    /// <param name="openSource">Where the athlete was chosen.</param>
    /// <param name="athlete">Who it is.</param>
    /// <param name="backSequence">Where the back button leads there.</param>
    public void SetupPopup(
        string gemsCost, string? signature, BallerScreenOpeningSource openSource, CatalogAthleteData athlete, SequenceFlow? backSequence)
    {
        _paint.Show(athlete.Rarity);
        _question.Text = $"{athlete.BallerName} joins the team right away.";
        _gemsCost.Text = gemsCost;
        _confirmButton.Clicked += () =>
        {
            // At once, and not when the popup has gone: until then there would be ways to other rooms.
            _module.OnGemPurchaseButtonClicked(signature, openSource, athlete.TemplateId, backSequence).Forget();
            Close();
        };
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _closeButton.Clicked += Close;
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
public sealed class GBNotEnoughGemsPopup : GBBallerScreenPart<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly States _type = null!;
    [ViewPart] private readonly Label _descriptionLabel = null!;
    [ViewPart] private readonly Button _closeButton = null!;
    [ViewPart] private readonly Button _openShopButton = null!;
    [ViewSetting] private readonly string _descriptionFormat = "{0}";

    /// <summary>Where the shop puts the gems that are for sale.</summary>
    [ViewPart("offerPlaceholder")]
    public FlexPlaceholder OfferFlexPlaceholder { get; private set; } = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _closeButton.Clicked += Close;
        _openShopButton.Clicked += OnOpenShopButtonPressed;
        SubscribeToEvent<NotEnoughGemsPurchaseCompletedEvent>(e =>
        {
            _type.Show(e.Type);
            if (e.MissingGemsAmount > 0)
            {
                _descriptionLabel.Text = string.Format(CultureInfo.InvariantCulture, _descriptionFormat, $"{e.MissingGemsAmount:N0}");
            }
        });
        SubscribeToEvent<ClosePopupEvent>(e =>
        {
            if (e.PopupTypeToClose == BallersCollectionActionType.None)
            {
                Close();
            }
        });
    }

    private void OnOpenShopButtonPressed()
    {
        Close();
        _module.OpenShopScene(BallerScreenOpeningSource.BallerScreen, ShopAnchor.Gems).Forget();
    }
}
