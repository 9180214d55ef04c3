using Client.Core;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Features.Settings;
using Client.Features.Shop;
using Client.Features.Unlock;
using Client.Platform.Purchases;
using Client.Server;
using Client.Ui.Screens;

namespace Client.Features.Season;

[RegisteredAs<ISeasonPassModule>]
public sealed class SeasonPassModule(BaseClient client)
    : ServerScreenModule<SeasonPassData, SeasonPassComponentsData>(client), ISeasonPassModule, ISeasonPassModuleInternal
{
    private readonly AthletesProviderData _athletes = client.GetRecord<AthletesProviderData>();
    private readonly ShopData _shopData = client.GetRecord<ShopData>();
    private readonly OneAtATime _purchase = new();
    [Neighbour] private readonly IPurchaseService _purchases = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    [Neighbour] private readonly IBallerUnlockModule _unlocks = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    [Neighbour] private readonly ISettingsModule _settings = null!;

    private Purchasable? SuperPass => _purchases.GetPurchasable(_moduleData.Offer?.Signature);

    public override void OnInit() => _componentService.RegisterMapper(SeasonPassComponentsData.JsonName, new SeasonPassComponentParser());

    public async Task<bool> LoadScene()
    {
        if (!await FetchScene(SeasonPassData.JsonName) || !_moduleData.IsOn)
        {
            return false;
        }

        await PutSuperPassOnSale();
        var screen = await OpenScreen<GBSeasonPassModule>(SeasonPassData.RootName);
        var season = _moduleData.SeasonData!;
        for (var i = 0; i < season.RewardsTrack.Count; i++)
        {
            await TakeTurn();
            screen.PopulateLevel(i, season);
        }

        PopulateScene();
        return true;
    }

    public void ShowScene() => Broadcaster.Broadcast(new SetSceneVisibilityEvent(IsVisible: true));

    public void ExitScene() => _flows.Create<SeasonPassToLobbyFlow>().Execute();

    public void SetSettingsVisible(bool visible) => _settings.SetSettingsButtonVisibility(visible);

    public async Task Refresh()
    {
        if (await RefreshScene(SeasonPassData.JsonName) && _moduleData.IsOn)
        {
            // From a pack the player may have been where gems are sold, and the store sells only what it was told last.
            await PutSuperPassOnSale();
            PopulateScene();
        }
    }

    public Task PurchaseSuperPass() => _purchase.Run(async () =>
    {
        var result = await _inputLock.During(() => _purchases.Purchase(SuperPass));
        if (result.ValidationResponse is { } goods)
        {
            _records.SetRecords(goods);
            await _rewards.ShowRewards(_shopData.RewardedPacks, showOpaqueBackground: true, rewardOrigin: "store");
            await _unlocks.ShowProgression();
            await Refresh();
        }
        else if (result.Result != PurchaseResultType.UserCancelled)
        {
            Broadcaster.Broadcast(new SuperPassErrorEvent());
        }
    });

    public string GetSkinName(string skinId) => _athletes.AthletesCatalog.GetAthleteData(skinId)?.BallerName ?? string.Empty;

    public Task ShowSkin(string skinId, int viewId) =>
        _renderer.RequestRenderedAthleteByAssetName(skinId, viewId, ScreensWithAthletes.BallerSkinSlot);

    public Task ClaimReward(int number, bool isPremium, string localPlacementId)
    {
        var level = _moduleData.SeasonData?.RewardsTrack.Find(level => level.Number == number);
        var prizes = isPremium ? level?.PremiumPrizes : level?.FreePrizes;
        return prizes?.Status == TrackStatus.Unclaimed ? Claim(prizes.Claim, localPlacementId) : Task.CompletedTask;
    }

    public Task ClaimBonusReward(string localPlacementId) =>
        _moduleData.Bonus is { Claims: [var claim, ..] } ? Claim(claim, localPlacementId) : Task.CompletedTask;

    protected override string ComponentsOf(string scene) => SeasonPassComponentsData.JsonName;

    private async Task PutSuperPassOnSale()
    {
        if (_moduleData.Offer is { Signature: { } signature, ProductDefinition: { } product })
        {
            await _purchases.SetupPurchasing(
                new PurchasingBacklog(new Dictionary<string, string> { [signature] = product.ProductID }));
        }
    }

    private Task Claim(Claim? claim, string localPlacementId) => claim?.Signature is { } signature
        ? _rewards.ClaimRewards(new RewardsClaimSettings(signature) { LocalPlacementId = localPlacementId, Refresh = Refresh })
        : Task.CompletedTask;

    private void PopulateScene() => Broadcaster.Broadcast(
        new PopulateSeasonPassEvent(_moduleData.SeasonData!, _moduleData.Bonus, SuperPass?.LocalizedPrice));
}
