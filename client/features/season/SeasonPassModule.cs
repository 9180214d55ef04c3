using Client.Core;
using Client.Core.Flows;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Ballers.Unlock;
using Client.Features.Lobby.Settings;
using Client.Features.Rewards;
using Client.Features.Rewards.Purchasing;
using Client.Features.Rewards.Shop;
using Client.Ui.Screens;
using Scene.Rendering;

namespace Client.Features.Season;

[RegisteredAs<ISeasonPassModule>]
public sealed class SeasonPassModule(BaseClient client)
    : ServerScreenModule<SeasonPassData, SeasonPassComponentsData>(client), ISeasonPassModule, ISeasonPassModuleInternal
{
    private const int NoNextLevel = -1;

    private readonly AthletesProviderData _athletesProviderData = client.GetRecord<AthletesProviderData>();
    private readonly OneAtATime _purchase = new();
    [Neighbour] private readonly IPurchaseService _purchases = null!;
    [Neighbour] private readonly IRewardsModule _rewardsModule = null!;
    [Neighbour] private readonly IBallerUnlockModule _unlocks = null!;
    [Neighbour] private readonly IFlowFactory _flowFactory = null!;
    [Neighbour] private readonly ISettingsModule _settingsModule = null!;
    private GBSeasonPassModule? _screen;
    private DateTime _shownEnd;

    private Purchasable? SuperPass => _purchases.GetPurchasable(_moduleData.Offer?.Signature);

    public override void OnInit() => _componentService.RegisterMapper(SeasonPassComponentsData.JsonName, new SeasonPassComponentParser());

    public async Task<bool> LoadScene()
    {
        if (!await RefreshData())
        {
            return false;
        }

        var content = ParseSeason();
        _screen = await OpenScreen<GBSeasonPassModule>(SeasonPassData.RootName);
        await _screen.WaitFor(PopulateScene(content));
        return true;
    }

    public void ShowScene() => Broadcaster.Broadcast(new SetSceneVisibilityEvent(IsVisible: true));

    public void ExitScene() => _flowFactory.Create<SeasonPassToLobbyFlow>().Execute();

    public void SetSettingsVisible(bool visible) => _settingsModule.SetSettingsButtonVisibility(visible);

    public async Task OnTimeOver()
    {
        if (await RefreshData(inPassing: true))
        {
            await ShowNextSeason();
        }
    }

    public Task PurchaseSuperPass(bool retry) => _purchase.Run(async () =>
    {
        PurchaseResult result;
        using (_inputLock.Take())
        {
            result = await (retry ? _purchases.TryAgainPurchase(SuperPass) : _purchases.Purchase(SuperPass));
        }

        if (result.Result == PurchaseResultType.UserCancelled)
        {
            return;
        }

        if (result.ValidationResponse is { } goods)
        {
            await new Till(_client).HandOver(goods, localPlacementId: null, isInStore: true);
            await Reload();
        }
        else if (result is { Payment: not null } or { Error.IsFromServer: false } || !await IsThereAlready())
        {
            Broadcaster.Broadcast(new SuperPassErrorEvent());
        }

        // The scene that should have shown it may have been lost, and the server sells it only once.
        async Task<bool> IsThereAlready()
        {
            await Reload();
            return _moduleData.SeasonData!.Details.IsPurchased;
        }
    });

    public FigureLook GetSkinPortrait(string templateId) => _athletesProviderData.AthletesCatalog.GetPortrait(templateId);

    public string GetSkinName(string templateId) => _athletesProviderData.AthletesCatalog.GetBallerName(templateId);

    public async Task ClaimReward(int number, bool isPremium, string localPlacementId)
    {
        await Claim(FindPrizes().Claim!.Cta[0].Signiature, FindPrizes().Packs[0], localPlacementId, isClaimed =>
        {
            // Of a claim that was refused, the prize may be the player's already.
            if (isClaimed || FindPrizes().Status == TrackStatus.Claimed)
            {
                Broadcaster.Broadcast(new SeasonPassRewardClaimedEvent(number, isPremium, TrackStatus.Claimed));
            }
        });

        Prizes FindPrizes()
        {
            var level = _moduleData.SeasonData!.RewardsTrack.First(level => level.Number == number);
            return isPremium ? level.PremiumPrizes : level.FreePrizes;
        }
    }

    public async Task ClaimBonusReward(string localPlacementId)
    {
        var bonus = _moduleData.Bonus!;
        var signature = bonus.Claims![0].Cta[0].Signiature;
        await Claim(signature, bonus.Packs[0], localPlacementId, isClaimed =>
        {
            if (isClaimed)
            {
                _moduleData.TakeBonus(signature);
            }

            if (_moduleData.Bonus is { } next)
            {
                var xp = _moduleData.SeasonData!.Progression.Xp;
                Broadcaster.Broadcast(new SeasonPassBonusClaimedEvent(ParseBonusTrack(next, xp), xp.Current, xp.Goal));
            }
        });
    }

    protected override string ComponentsOf(string scene) => SeasonPassComponentsData.JsonName;

    /// <summary>-1 when none follows.</summary>
    private static int GetNextLevel(Progression progression) =>
        progression.ProgressionType == Progression.Type.Bonus ? NoNextLevel : progression.Level.Goal;

    /// <summary>How much of the current level is done, or of the way to a bonus, whose points always count from 0.</summary>
    private static float GetRankProgress(Progression progression)
    {
        var (current, goal, _, previous) = progression.Xp;
        var start = progression.ProgressionType == Progression.Type.Bonus ? 0 : previous;
        return (current - start).ShareOf(goal - start);
    }

    private static List<SeasonPassMilestoneData> ParseMilestones(List<RewardsTrack> tracks) => tracks.ConvertAll(track =>
        new SeasonPassMilestoneData(
            track.Number, track.FreePrizes.Packs[0], track.PremiumPrizes.Packs[0], track.FreePrizes.Status, track.PremiumPrizes.Status));

    /// <summary>A bonus that is under way can be claimed as often as it was won meanwhile.</summary>
    private static SeasonPassBonusTrackData ParseBonusTrack(Bonus bonus, Xp xp) => new(
        bonus.Packs[^1],
        bonus is { Status: TrackStatus.InProgress, Claims.Count: > 0 } ? TrackStatus.Unclaimed : bonus.Status,
        xp.Goal);

    /// <summary>Asks the server how the season stands.</summary>
    /// <returns>False without an answer, and when there is no season.</returns>
    private async Task<bool> RefreshData(bool inPassing = false)
    {
        if (!await FetchScene(SeasonPassData.JsonName, inPassing: inPassing) || !_moduleData.IsOn)
        {
            return false;
        }

        using var input = _inputLock.Take();

        // From a pack the player may have been where gems are sold, and the store sells only what it was told last.
        if (_moduleData.Offer is { Signature.Length: > 0 } offer)
        {
            await _purchases.SetupPurchasing(PurchasePayload.BacklogOf(offer));
        }

        return true;
    }

    private async Task Reload()
    {
        using var input = _inputLock.Take();
        if (await RefreshData())
        {
            await ShowAnew();
        }
    }

    private async Task ShowAnew()
    {
        if (_screen.IsOpen())
        {
            using var input = _inputLock.Take();
            await _screen.WaitFor(PopulateScene(ParseSeason()));
        }
    }

    /// <summary>As long as the server's clock is behind, it is still the same season, and the road stays where it is.</summary>
    private Task ShowNextSeason() => _moduleData.SeasonData!.Details.EndsAt == _shownEnd ? Task.CompletedTask : ShowAnew();

    /// <summary>Ends when the screen shows all of it.</summary>
    private Task PopulateScene(PopulateSeasonPassEvent content)
    {
        _shownEnd = content.SeasonExpiration;
        Broadcaster.Broadcast(content);
        return content.Source.Task;
    }

    private PopulateSeasonPassEvent ParseSeason()
    {
        var ((details, progression, track), offer) = (_moduleData.SeasonData!, _moduleData.Offer);
        return new PopulateSeasonPassEvent(
            progression.Level.Current,
            details.SeasonNumber,
            progression.Xp.Current,
            progression.Xp.Goal,
            GetNextLevel(progression),
            details.EndsAt,
            OfferIsOnSale: offer?.Sale.Type == ShopSaleType.CutPrice,
            OfferSalePercent: offer?.Sale.Percent(offer.USDValue) ?? 0,
            SuperPass?.LocalizedPrice,
            details.IsPurchased,
            GetRankProgress(progression),
            ParseMilestones(track),
            _moduleData.Bonus is { } bonus ? ParseBonusTrack(bonus, progression.Xp) : null);
    }

    /// <param name="signature">Tells the server which prize.</param>
    /// <param name="reward">What it is.</param>
    /// <param name="localPlacementId">Where currencies appear.</param>
    /// <param name="announce">Tells the screen how the season stands then, and gets whether the prize was claimed.</param>
    private async Task Claim(string signature, PackedReward reward, string localPlacementId, Action<bool> announce)
    {
        var isClaimed = await _rewardsModule.ClaimRewards(new RewardsClaimSettings(signature)
        {
            LocalPlacementId = reward.Type == RewardType.Currency ? localPlacementId : null,
        });

        // Until the screen knows the answer, it still offers the prize.
        using (_inputLock.Take())
        {
            var isTold = await RefreshData();
            if (isClaimed || isTold)
            {
                announce(isClaimed);
            }

            if (isTold)
            {
                await ShowNextSeason();
            }
        }

        if (reward.GetCurrencyType() == CurrencyType.Blaze)
        {
            await _unlocks.ShowProgression();
        }
    }
}
