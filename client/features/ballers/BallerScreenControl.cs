using Client.Core;
using Client.Core.Flows;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Views;
using Client.Features.Lobby.LineUp;
using Client.Features.Missions.Leagues;
using Client.Features.Rewards.Shop;
using Client.Features.Skills;
using Client.Match;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Errors;
using Client.Ui.Screens;
using Scene.Objects;

namespace Client.Features.Ballers;

/// <summary>What the collection does for the screen of a single athlete, which takes the place of the row.</summary>
public abstract class BallerScreenControl(BaseClient client)
    : ServerScreenModule<BallersCollectionDataRecord, BallersCollectionComponentsDataRecord>(client),
        IAthleteSkinProvider, IReplaceAthletePopupProvider, IShopVisitor, IShopPurchaseController
{
    private readonly AthleteSceneDataRecord _athleteScene = client.GetRecord<AthleteSceneDataRecord>();
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly IActionCardsModule _cards = null!;
    [Neighbour] private readonly ISkillInfoModule _skillInfo = null!;
    [Neighbour] private readonly ISkillsDataProvider _skills = null!;
    [Neighbour] private readonly ILeaguesModule _leagues = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    private GBBallerScreen? _screen;
    private bool _showAssignButton;
    private BallerAssignment _assignment = null!;
    private BallerWardrobe _wardrobe = null!;
    private BallerTraining _training = null!;
    private GemPurchases _gems = null!;
    private BallerShopping _shopping = null!;

    public IActionCardsModule ActionCardsModule => _cards;

    public ISkillsDataProvider SkillsDataProvider => _skills;

    public string CurrentBallerScreenTemplateId => _moduleData.CurrentBallerScreenTemplateId;

    public string? CurrentOpenedSkinId => _moduleData.OpenedSkinOfferSkinId;

    /// <summary>The athlete on the screen, as the server last described them.</summary>
    internal BallerScreenData Baller
    {
        get => _moduleData.OpenedBallerScreenData!;
        private set
        {
            value.Athlete.AthleteMetaData = _athletes.GetAthleteDataByTemplateId(value.Athlete.TemplateId);
            _moduleData.OpenedBallerScreenData = value;
        }
    }

    internal CatalogAthleteData Athlete => Baller.Athlete.AthleteMetaData!.CatalogData!;

    protected internal bool IsBallerScreenOpen => _screen.IsOpen();

    public override void OnInit()
    {
        _gems = new GemPurchases(_client, this);
        _assignment = new BallerAssignment(_client, this);
        _wardrobe = new BallerWardrobe(_client, this, _gems);
        _training = new BallerTraining(_client, this);
        _shopping = new BallerShopping(_client, this);
        _componentService.RegisterMapper(AthleteSceneDataRecord.JsonName, new BallersCollectionComponentParser());
    }

    public async Task<bool> HandleBallerScreenRequest(string ballerIdentifier)
    {
        if (await FetchBaller(ballerIdentifier) is null)
        {
            return false;
        }

        _moduleData.CurrentBallerScreenTemplateId = ballerIdentifier;
        return true;
    }

    public async Task<bool> LoadBallerScreen(SequenceFlow? backButtonFlow, bool showAssignButton)
    {
        if (_athleteScene.Baller is not { } baller)
        {
            return false;
        }

        _skillInfo.PreWarmInfoPanel().Forget();
        var rendering = Task.CompletedTask;
        if (!_screen.IsOpen() || (Baller.Athlete.TemplateId, Baller.Type) != (baller.Athlete.TemplateId, baller.Type))
        {
            Broadcaster.Broadcast(new HideSkinOfferPopupEvent());
            var screen = await OpenScreen<GBBallerScreen>(baller.Type switch
            {
                BallerScreenType.Owned => BallersCollectionDataRecord.OwnedBallersScreenAsset,
                BallerScreenType.InProgress => BallersCollectionDataRecord.InProgressBallersScreenAsset,
                _ => BallersCollectionDataRecord.LockedBallersScreenAsset,
            });

            // At once: the two would be seen through each other.
            _screen?.SceneObject.Destroy();
            _screen = screen;
            (_moduleData.BallerRootInstanceId, _moduleData.BallerScreenAthleteId) =
                (screen.SceneObject.InstanceId, baller.Athlete.TemplateId);
            rendering = _renderer.RequestRenderedAthleteByTemplateId(
                _moduleData.BallerScreenAthleteId, _moduleData.BallerRootInstanceId, ScreensWithAthletes.BallerPage);
        }

        (Baller, _moduleData.BackButtonFlow) = (baller, backButtonFlow);
        _showAssignButton = showAssignButton;
        await PopulateScreen();
        await rendering;
        return true;
    }

    public void CloseBallerScreen()
    {
        (_screen, _moduleData.OpenedSkinOfferSkinId) = (null, null);
        Broadcaster.Broadcast(new CloseBallerScreenEvent());
    }

    public void SetBallerScreenVisibility(bool isVisible)
    {
        Broadcaster.Broadcast(new SetBallerScreenVisibilityEvent(isVisible));
        if (IsBallerScreenOpen && _moduleData.BallerScreenAthleteId is { } athlete)
        {
            // Behind another screen there is nobody to move for.
            _renderer.SetMetaAthleteEnabled(athlete, isVisible);
        }
    }

    public void ShowNextBaller() => Browse(DirectionType.Right).Forget();

    public void ShowPreviousBaller() => Browse(DirectionType.Left).Forget();

    public bool IsRankReached(int unlockRank) => _leagues.LeaguesRank >= unlockRank;

    public bool IsMaxLevel(string skillId, int currentLevel) =>
        _skills.GetSkillData(skillId)?.Levels.Keys.DefaultIfEmpty().Max() == currentLevel;

    public bool IsMostRecentBallerForRole(string templateId, AthleteRoleType role) =>
        _assignment.IsMostRecentBallerForRole(templateId, role);

    public void PlayLevelChangeAnimation(string templateId) =>
        _renderer.SetAnimationTriggerByTemplateId(templateId, MetaAthletesAnimationsEnum.SkillEquip);

    public void SetRendererVisible(int viewId, bool isVisible) => _renderer.SetVisible(viewId, isVisible);

    public Task RequestRenderedAthlete(string athleteId, int viewId) =>
        _renderer.RequestRenderedAthlete(athleteId, viewId, ScreensWithAthletes.LineUp);

    public Task ShowInfoPopup(string skillId) => _training.ShowInfoPopup(skillId);

    public Task ShowUpgradePopup(SkillsDetails skill) => _training.ShowUpgradePopup(skill);

    public Task ShowEquipPopup(SkillsDetails skill) => _training.ShowEquipPopup(skill);

    public Task PerformSkillUpgrade(SkillsDetails upgradeToPerform) => _training.PerformSkillUpgrade(upgradeToPerform);

    public Task PerformEquip(SkillsDetails equipToPerform) => _training.PerformEquip(equipToPerform);

    public Task PerformAthleteUpgrade(string athleteId, string? signature) => _training.PerformAthleteUpgrade(athleteId, signature);

    public void ShowSkinSelection() => Broadcaster.Broadcast(new ShowSkinSelectionEvent());

    public Task RequestSkin(string skinId, int viewId) =>
        _renderer.RequestRenderedAthleteByAssetName(skinId, viewId, ScreensWithAthletes.BallerSkinPreview);

    public Task RequestPortrait(string skinId, int viewId) =>
        _renderer.RequestRenderedAthleteByAssetName(skinId, viewId, ScreensWithAthletes.BallerSkinSlot);

    public Task ShowSkinOfferPopup(string skinId, string templateId, bool athleteIsOwned) =>
        _wardrobe.ShowSkinOfferPopup(skinId, templateId, athleteIsOwned);

    public void CloseSkinPopup(bool athleteOwned) => _wardrobe.CloseSkinPopup(athleteOwned);

    public Task EquipSkin(string skinId, string templateId, string name) => _wardrobe.EquipSkin(skinId, templateId, name);

    public Task PurchaseSkin(string skinId) => _wardrobe.PurchaseSkin(skinId);

    public bool HasEnoughGems(int gemPrice) => _gems.HasEnoughGems(gemPrice);

    public Task ShowConfirmPopup(
        int unlockPrice, string? signature, BallerScreenOpeningSource openSource, string athleteTemplateId, SequenceFlow? backSequence) =>
        _gems.ShowConfirmPopup(unlockPrice, signature, openSource, athleteTemplateId, backSequence);

    public Task OnGemPurchaseButtonClicked(
        string? signature, BallerScreenOpeningSource screen, string athleteTemplateId, SequenceFlow? backButtonFlow) =>
        _gems.PurchaseBaller(signature, unlockPrice: 0, screen, athleteTemplateId, backButtonFlow);

    /// <summary>Should there be enough gems by now, such as from another computer, it is bought.</summary>
    public Task SetupGetMoreGemsPopup(string? signature, int unlockPrice, NotEnoughGemsPopupType type) =>
        type == NotEnoughGemsPopupType.Popup && CurrentOpenedSkinId is { } skinId
            ? PurchaseSkin(skinId)
            : _gems.PurchaseBaller(
                signature, unlockPrice, BallerScreenOpeningSource.BallerScreen, Baller.Athlete.TemplateId, _moduleData.BackButtonFlow);

    public void OpenShopScene(ShopAnchor shopAnchor) => _shopping.OpenShopScene(shopAnchor);

    public virtual void OpenShop(ShopAnchor room) => _shopping.OpenShop(room);

    public void OnPurchaseSuccess() => _shopping.OnPurchaseSuccess();

    public void OnPurchaseFail() => _shopping.OnPurchaseFail();

    public void ShowReplaceAthletePopup() => _assignment.ShowReplaceAthletePopup();

    /// <summary>Seen alone, nobody has a place to change.</summary>
    public Task<bool> SwapAthletesInLineup(AthleteRoleType roleType, int roleIndex, int targetRoleIndex, string signature) =>
        Task.FromResult(false);

    public void CloseReplaceAthletePopup() =>
        Broadcaster.Broadcast(new ClosePopupEvent(BallersCollectionActionType.ReplaceInLineup));

    public Task<bool> AssignAthleteToLineup(AthleteRoleType roleType, int roleIndex, string signature) =>
        _assignment.AssignAthleteToLineup(signature);

    /// <summary>For what comes up over the screen.</summary>
    internal Task<TScreen> Open<TScreen>(string asset)
        where TScreen : Component => OpenScreen<TScreen>(asset);

    /// <summary>None when the server has nothing to show. An athlete described in a way that makes no sense is none.</summary>
    internal async Task<BallerScreenData?> FetchBaller(string templateId)
    {
        BallerScreenData? baller = null;
        if (await FetchScene(AthleteSceneDataRecord.JsonName, new ServerRequest(new GetAthleteScenePayloadData(templateId))))
        {
            await _client.Attempt(
                () =>
                {
                    baller = _athleteScene.Baller;
                    return Task.CompletedTask;
                },
                templateId);
        }

        return baller?.Athlete.TemplateId == templateId && _athletes.GetAthleteDataByTemplateId(templateId)?.CatalogData is not null
            ? baller
            : null;
    }

    /// <summary>
    /// Asks the server to change something about an athlete. What counts is how things stand afterwards, and not the answer: that may have
    /// been lost on its way, or be one to a second press.
    /// </summary>
    internal Task<bool> Change(string templateId, Func<Task> ask, Func<BallerScreenData, bool> hasHappened) => _inputLock.During(async () =>
    {
        await ask();
        await _athletes.UpdateOwnedAthletes();

        // Also while "no connection" is shown, unlike other screens: the answer that was lost may have been a yes.
        if (await FetchBaller(templateId) is not { } baller)
        {
            return false;
        }

        // Behind the question whether to do it, the screen shows what has happened.
        _skillInfo.HidePanel();
        Broadcaster.Broadcast(new ClosePopupEvent(BallersCollectionActionType.Upgrade));
        Broadcaster.Broadcast(new ClosePopupEvent(BallersCollectionActionType.Equip));
        if (IsShown(templateId))
        {
            Baller = baller;
        }

        if (hasHappened(baller))
        {
            return true;
        }

        await PopulateScreen();
        _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
        return false;
    });

    /// <summary>Nothing can be pressed until the screen has shown what the event tells.</summary>
    internal Task Show<TEvent>(Func<TaskCompletionSource, TEvent> tell) => _inputLock.During(async () =>
    {
        if (_screen.IsOpen())
        {
            var seen = new TaskCompletionSource();
            Broadcaster.Broadcast(tell(seen));
            await _screen.WaitFor(seen.Task);
        }
    });

    internal bool IsShown(string templateId) => _screen.IsOpen() && Baller.Athlete.TemplateId == templateId;

    /// <summary>From now on the athlete can be put into the team from here.</summary>
    internal Task OfferPlaceInTeam()
    {
        _showAssignButton = true;
        return PopulateScreen();
    }

    /// <summary>Shows how things stand. What else is open on the screen stays.</summary>
    internal async Task PopulateScreen()
    {
        if (!_screen.IsOpen())
        {
            return;
        }

        var place = _moduleData.TemplateIds.ToList().IndexOf(Baller.Athlete.TemplateId);
        _screen.InitializeNavigationArrow(DirectionType.Left, place > 0);
        _screen.InitializeNavigationArrow(DirectionType.Right, place < _moduleData.TemplateIds.Count - 1);
        _screen.SetBackButtonFlow(_moduleData.BackButtonFlow);
        var skins = _wardrobe.Skins;
        var worn = skins.FirstOrDefault(skin => skin.State == SkinState.Equipped);
        await _screen.PopulateScreen(
            Baller,
            Athlete,
            worn?.Tagline ?? _wardrobe.TaglineIn(Athlete.TemplateId),
            worn?.Name ?? Athlete.BallerName,
            _showAssignButton,
            isAssigned: Baller.AvailableAthlete is null,
            showShimmer: _assignment.IsNewcomer(Baller),
            skins);
    }

    /// <param name="source">Why, for analytics.</param>
    /// <param name="templateId">Whom the screen shows then.</param>
    internal Task Reload(string source, string templateId) =>
        _flows.Create<ReloadBallerScreenFlow>(_moduleData.BackButtonFlow, source, templateId).ExecuteAsync();

    private async Task Browse(DirectionType direction)
    {
        var ids = _moduleData.TemplateIds;
        var next = ids.ToList().IndexOf(CurrentBallerScreenTemplateId) + (direction == DirectionType.Right ? 1 : -1);
        if (next >= 0 && next < ids.Count)
        {
            await Reload("baller_screen", ids[next]);
            _screen?.FocusArrow(direction);
        }
    }
}
