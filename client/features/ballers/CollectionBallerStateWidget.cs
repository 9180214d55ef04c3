/*
 * Fills one card of the collection from widget data and turns presses on it into calls to the
 * outside. CollectionBallerWidget creates it from the pattern that fits the state and calls
 * Populate at once. The callback, the gem purchase and the athlete's picture come afterwards, as
 * they build on the template id and the data that Populate leaves behind. One class serves cards
 * of several states, so a view part that a card lacks is null and is skipped.
 */
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Views;
using Client.Features.Skills;
using Client.Match;
using Client.Ui.Widgets;
using Scene;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers;

/// <summary>An athlete whom the player has, gets next, or may win some day; or the tokens for the next one.</summary>
public sealed class CollectionBallerStateWidget : FlexWidget
{
    [ViewPart] private readonly RarityPaint? _rarity;
    [ViewPart] private readonly Button? _openBallerScreenButton;
    [ViewPart] private readonly FigureView? _figure;
    [ViewPart] private readonly Image? _role;
    [ViewPart] private readonly Label? _level;
    [ViewPart] private readonly SceneObject? _tokens;
    [ViewPart] private readonly Button? _purchaseWithGemsButton;
    [ViewPart] private readonly States? _purchase;
    [ViewPart] private readonly GBConfirmGemPurchasePopup? _gemPurchasePopup;
    [ViewPart] private readonly States? _until;

    /// <summary>Sells the athlete, who may stand in another way than all others.</summary>
    [ViewSetting] private readonly bool _isPurchasable = false;
    /// <summary>
    /// Null on a card of leftover tokens or of an athlete whom the catalogue does not know. Then no
    /// picture is requested and a press leads nowhere.
    /// </summary>
    private string? _athleteTemplateId;
    private Action<string>? _openBallerScreenCallback;

    /// <summary>Only when this is out of sight, the whole card is.</summary>
    [ViewPart]
    public RectTransform? BoundingTransform { get; private set; }

    public void Focus() => World.Input.Focus.Set(_openBallerScreenButton);

    public override void Populate(WidgetData data)
    {
        _athleteTemplateId = data.GetFieldData<string>(CollectionBallerWidgetMapper.AthleteTemplateId);
        _rarity?.Show((AthleteRarity)data.GetFieldData<int>(CollectionBallerWidgetMapper.AthleteRarityId));
        // The mapper sets this flag only when the gems suffice and the server has sent a
        // signature, so "notEnough" also shows when there is no offer.
        _purchase?.Show(data.GetFieldData<bool>(CollectionBallerWidgetMapper.IsPurchasableWithGemsId) ? "affordable" : "notEnough");
        if (_until is not null)
        {
            // True while the player's rank is below the unlock rank: with rank 3 and unlock rank 5
            // the card shows "rankMissing", with rank 5 "purchasable".
            var isRankMissing = data.GetFieldData<bool>(CollectionBallerWidgetMapper.MustShowUnlockAtRankId);
            _until.Show(isRankMissing ? "rankMissing" : "purchasable");
            // Only takes the silhouette away and never puts it back. A card with _until must have
            // a _figure too.
            if (!isRankMissing)
            {
                (_figure!.IsSilhouette, _figure.Color) = (false, Color.White);
            }
        }

        base.Populate(data);
        _role?.Sprite = data.GetFieldData<AthleteRoleType>(CollectionBallerWidgetMapper.AthleteRoleId).ToIcon();
        _level?.Text = $"LVL {data.GetFieldData<int>(CollectionBallerWidgetMapper.AthleteLevelId)}";
        // The mapper adds this text only along with token progress, so its absence hides the
        // tokens.
        _tokens?.SetActive(data.GetFieldData<string>(CollectionBallerWidgetMapper.TokensProgressTextId) is not null);
    }

    /// <returns>Ends when the athlete stands there.</returns>
    public Task LoadAthleteAsset(IAthleteUIRendererModule renderer) => _athleteTemplateId is null
        ? Task.CompletedTask
        : renderer.RequestRenderedAthleteByTemplateId(
            _athleteTemplateId,
            SceneObject.InstanceId,
            _isPurchasable ? ScreensWithAthletes.LegendPathInProgress : ScreensWithAthletes.LegendPath);

    public void SetUpOpenBallerScreenCallback(Action<string> openBallerScreen) => _openBallerScreenCallback = openBallerScreen;

    /// <summary>The player is asked first. With too few gems, the way leads to the athlete's own screen, which sells more.</summary>
    public void SetupGemPurchase()
    {
        if (_gemPurchasePopup is not null
            && Data?.GetFieldData<string>(CollectionBallerWidgetMapper.GemPurchaseSignatureId) is { } signature)
        {
            _gemPurchasePopup.SetupPopup(
                Data.GetFieldData<string>(CollectionBallerWidgetMapper.GemsCostId)!,
                signature,
                BallerScreenOpeningSource.BallersCollection,
                _athleteTemplateId!,
                backSequence: null);
            // Each call adds one more handler and none is removed here, so call this once per
            // card, after Populate.
            _purchaseWithGemsButton!.Clicked += _gemPurchasePopup.ShowConfirmPopup;
        }
    }

    public void ClosePurchaseConfirmationPopup() => _gemPurchasePopup?.CloseWindow();

    /// <summary>
    /// The handler reads the callback at the press, so the callback may be set after this.
    /// </summary>
    protected override void Awake() => _openBallerScreenButton?.Clicked += OpenBallerScreen;

    private void OpenBallerScreen()
    {
        if (_athleteTemplateId is not null)
        {
            _openBallerScreenCallback?.Invoke(_athleteTemplateId);
        }
    }
}
