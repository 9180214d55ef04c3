using Client.Core;
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Settings;
using Client.Features.Skills;
using Client.Platform.Analytics;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens;
using Client.Ui.Widgets;

namespace Client.Features.Rewards;

[RegisteredAs<IRewardsModule>]
public sealed class RewardsModule(BaseClient client) : ScreenModule<RewardsData>(client), IRewardsModule, IRewardsModuleInternal
{
    private readonly MissionPacksData _packs = client.GetRecord<MissionPacksData>();
    private readonly AthletesProviderData _athleteData = client.GetRecord<AthletesProviderData>();
    private readonly HashSet<string> _claimsUnderWay = [];
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly IFlexibleFrameService _widgets = null!;
    [Neighbour] private readonly IInitializeFlexWidgets _widgetListeners = null!;
    [Neighbour] private readonly ISkillsDataProvider _skills = null!;
    [Neighbour] private readonly IActionCardsModule _cards = null!;
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly IClaimBallerViewController _claimScreens = null!;
    [Neighbour] private readonly ISettingsModule? _settings;
    private GBRewardsRoot _root = null!;
    private Task _lastPresentation = Task.CompletedTask;
    private int _blocks;
    private bool _isVisible = true;

    public async Task<bool> ClaimRewards(RewardsClaimSettings settings)
    {
        // A second press on a prize is no second claim.
        if (!_claimsUnderWay.Add(settings.Signature))
        {
            return false;
        }

        try
        {
            return await WithInputBlocked(async () =>
            {
                if (await Claim(settings) is not { } won)
                {
                    return false;
                }

                await Present(won, settings);
                return true;
            });
        }
        finally
        {
            _claimsUnderWay.Remove(settings.Signature);
        }
    }

    public async Task<bool> ShowAthleteClaim(string templateId)
    {
        if (_athletes.GetAthleteDataByTemplateId(templateId) is not { CatalogData: { } catalogued } athlete)
        {
            return false;
        }

        var best = catalogued.Skills.FirstOrDefault();
        var card = best is null ? null : _cards.GetCardDataBySkillId(best);
        var screen = await OpenClaimScreen<GBBallerUnlockClaim>("baller_claim");
        screen.Populate(athlete, card, _skills.GetSkillData(best)?.Rarity ?? SkillRarity.Rare);
        return true;
    }

    public async Task<bool> ShowSkinClaim(string skinId, string templateId)
    {
        if (_athletes.GetAthleteDataByTemplateId(templateId)?.CatalogData?.GetSkin(skinId) is not { } skin)
        {
            return false;
        }

        var screen = await OpenClaimScreen<GBSkinClaim>("skin_claim");
        screen.Populate(skinId, skin.Name, _athleteData.AthletesCatalog.GetAthleteTagline(skinId));
        return true;
    }

    public void PopulateRewards(IReadOnlyList<PackedReward>? packs)
    {
        foreach (var athlete in (packs ?? []).Where(pack => pack.Type == RewardType.Athlete).Select(pack => pack.Athlete).OfType<AthleteReward>())
        {
            athlete.AthleteMetaData ??= _athletes.GetAthleteData(athlete.Id);
        }
    }

    public async Task<bool> ShowRewards(
        IReadOnlyList<PackedReward>? packs,
        string? localPlacementId = null,
        bool autoClaim = false,
        bool showOpaqueBackground = false,
        string rewardOrigin = RewardsClaimSettings.UnknownOrigin,
        Action? onComplete = null)
    {
        var settings = new RewardsClaimSettings(string.Empty)
        {
            LocalPlacementId = localPlacementId,
            AutoClaim = autoClaim,
            ShowOpaqueBackground = showOpaqueBackground,
            RewardOrigin = rewardOrigin,
            OnComplete = onComplete,
        };
        return await WithInputBlocked(() => Present(packs ?? [], settings));
    }

    public void HideRewards() => SetVisible(false);

    public void ShowRewards() => SetVisible(true);

    public Task ShowAthlete(string athleteId, int viewId) =>
        _renderer.RequestRenderedAthlete(athleteId, viewId, ScreensWithAthletes.BallerUnlock);

    public Task ShowSkin(string skinId, int viewId) =>
        _renderer.RequestRenderedAthleteByAssetName(skinId, viewId, ScreensWithAthletes.BallerUnlock);

    protected override async Task OnGameLoadedAndInitialised()
    {
        _root = await OpenScreen<GBRewardsRoot>(RewardsData.RootName);
        _widgets.RegisterMapper(new ClaimWidgetObjectMapper(_skills));
    }

    /// <returns>What was won, or none when the server refused.</returns>
    private async Task<IReadOnlyList<object>?> Claim(RewardsClaimSettings settings)
    {
        var response = await _server.Send(new ServerRequest(settings.CustomClaimData ?? new ClaimRewardsPayloadData(settings.Signature)));
        if (!response.IsSuccess)
        {
            return null;
        }

        _moduleData.WipeData();
        _packs.WipeData();
        _records.SetRecords(response.Data.Records ?? []);
        return [.. _moduleData.Widgets, .. _packs.Packs ?? []];
    }

    /// <summary>Comes after everything that is being shown already. It ends whatever happens, and whoever waits for it goes on.</summary>
    private async Task<bool> Present(IReadOnlyList<object> won, RewardsClaimSettings settings)
    {
        var presentation = ShowInTurn(_lastPresentation, won, settings);
        _lastPresentation = presentation;
        var isShown = await presentation;
        settings.OnComplete?.Invoke();
        return isShown;
    }

    private async Task<bool> ShowInTurn(Task previous, IReadOnlyList<object> won, RewardsClaimSettings settings)
    {
        await previous;
        SetVisible(true);
        PopulateRewards([.. won.OfType<PackedReward>()]);
        var widgets = new List<RewardWidget>();
        foreach (var reward in won)
        {
            await _client.Attempt(async () =>
            {
                if (await Load(reward, settings) is { } widget)
                {
                    widgets.Add(widget);
                }
            });
        }

        foreach (var widget in widgets)
        {
            await TaskUtils.WaitUntil(() => _isVisible, _client.Time);
            await widget.Show(settings.AutoClaim, settings.ShowOpaqueBackground);
        }

        return widgets.Count > 0;
    }

    /// <summary>Makes what shows a reward, and hides it until its turn comes.</summary>
    private async Task<RewardWidget?> Load(object reward, RewardsClaimSettings settings)
    {
        await TakeTurn();
        var pack = reward as PackedReward;
        var placement = FindPlacement(pack, settings.LocalPlacementId);
        pack?.IsPlacedLocally = placement is not null;
        var loaded = reward is ServerWidgetData described
            ? await _widgets.LoadWidget(_root.FlexPlaceholder, described, stretchToPlaceholder: true)
            : await _widgets.LoadWidget(_root.FlexPlaceholder, reward, stretchToPlaceholder: true);
        if (loaded is not RewardWidget widget)
        {
            loaded?.SceneObject.Destroy();
            return null;
        }

        widget.SceneObject.SetActive(false);
        widget.SceneObject.Bind(this);
        _widgetListeners.Initialize(widget);
        switch (widget)
        {
            case MissionRewardWidget currencies when placement is not null:
                currencies.PlaceAt(placement);
                break;
            case SkillzRewardWidget skills when pack is not null:
                Fill(skills, pack, settings.RewardOrigin);
                break;
            case AthleteRewardWidget { Skills: var skills } newcomer when pack?.Athlete?.AthleteMetaData is { } athlete:
                newcomer.Populate(athlete);
                foreach (var skill in athlete.Skills)
                {
                    await _cards.GetPreviewCard(_skills.GetSkillData(skill.Id)?.Asset ?? string.Empty, skills);
                }

                break;
        }

        return widget;
    }

    private void Fill(SkillzRewardWidget widget, PackedReward pack, string origin)
    {
        var cards = (
            from shard in pack.Shards ?? []
            let skill = _skills.GetSkillData(shard.Id)
            let card = _cards.GetCardDataBySkillId(shard.Id)
            where card is not null
            select (shard.Id, View: new SkillRewardViewData(skill.Rarity, card.Label, card.Icon, skill.Category, shard.Amount, shard.IsNew)))
            .ToList();
        widget.PopulateCardAssets(cards.Select(card => card.View));
        widget.SetAvailableCTAS(pack.AvailableCTAs);
        _analytics.Track(new SkillPackOpenedAnalyticEvent(pack.Rarity, origin, string.Join(',', cards.Select(card => card.Id))));
        if (cards.Exists(card => card.View.IsNew))
        {
            _skills.MarkAsSeen(cards.Select(card => card.Id)).Forget();
        }
    }

    /// <summary>Over everything, also what is still to be won.</summary>
    private async Task<TScreen> OpenClaimScreen<TScreen>(string asset)
        where TScreen : GBScreen<IRewardsModuleInternal>
    {
        var screen = await OpenScreen<TScreen>(asset);
        Accompany(screen).Forget();
        return screen;
    }

    private async Task Accompany(GBScreen<IRewardsModuleInternal> screen)
    {
        var hadSettings = _settings?.IsButtonVisible == true;
        _settings?.AllowButtonToShow(canShow: false);
        _claimScreens.OnClaimBallerOpened();
        await screen.Closed;
        _settings?.AllowButtonToShow(canShow: true);
        _settings?.SetSettingsButtonVisibility(hadSettings);
        _claimScreens.OnClaimBallerClosed();
    }

    /// <summary>Only currencies are shown where they were claimed, and of those that a mission may pay only what it has promised.</summary>
    private GBLocalRewardPlacement? FindPlacement(PackedReward? pack, string? placementId)
    {
        var isSuited = pack?.Type == RewardType.Currency && !string.IsNullOrWhiteSpace(placementId)
            && (!pack.PackAsset.Contains("mission", StringComparison.Ordinal) || pack.PackAsset.Contains("_guaranteed", StringComparison.Ordinal));
        return isSuited ? _root.World.All<GBLocalRewardPlacement>().FirstOrDefault(place => place.LocalPlacementId == placementId) : null;
    }

    private void SetVisible(bool isVisible)
    {
        _isVisible = isVisible;
        Broadcaster.Broadcast(new SetRewardsVisibilityEvent(isVisible));
    }

    /// <summary>Several claims may run at once: the last one that ends lets the player go on.</summary>
    private async Task<T> WithInputBlocked<T>(Func<Task<T>> work)
    {
        Broadcaster.Broadcast(new SetInputBlockedEvent(++_blocks > 0));
        try
        {
            return await work();
        }
        finally
        {
            Broadcaster.Broadcast(new SetInputBlockedEvent(--_blocks > 0));
        }
    }
}
