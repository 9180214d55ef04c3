using Client.Core;
using Client.Core.Flows;
using Client.Features.Athletes;
using Client.Features.Ballers.Flows;
using Client.Features.Lobby;
using Client.Features.Lobby.Inventory;
using Client.Features.Lobby.Settings;
using Client.Features.Skills;
using Client.Features.Tutorial;
using Client.Server;
using Client.Ui.Screens;
using Client.Ui.Screens.Errors;
using Client.Ui.Widgets.Components;

namespace Client.Features.Ballers.Upgrades;

[RegisteredAs<IBallersUpgradeModule>]
public sealed class BallersUpgradeModule(BaseClient client)
    : ServerScreenModule<BallersUpgradeData, ComponentDataRecord>(client), IBallersUpgradeModule, IBallersUpgradeModuleInternal
{
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly ISkillsDataProvider _skills = null!;
    [Neighbour] private readonly IActionCardsModule _cards = null!;
    [Neighbour] private readonly ISkillInfoModule _skillInfo = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    [Neighbour] private readonly ITutorialModule _tutorial = null!;
    [Neighbour] private readonly ISceneController _scenes = null!;
    [Neighbour] private readonly IPlayerInventoryModule _inventory = null!;
    private GBBallersUpgradeRoot? _screen;

    public bool AreSettingsVisible => _moduleData.AreSettingsVisible;

    public int FirstRow => _moduleData.FirstRow;

    // Each way to this screen begins with this call, but for the one back from an athlete: that keeps the row.
    public void SetCloseFlow(SequenceFlow closeFlow) => (_moduleData.CloseSceneFlow, _moduleData.FirstRow) = (closeFlow, 0);

    public async Task<bool> LoadScene()
    {
        // For analytics and lessons, this is a part of the collection.
        _scenes.OnSceneRequested(BallersCollectionDataRecord.BallersCollectionScene);
        if (!await FetchScene(BallersUpgradeData.JsonName))
        {
            return false;
        }

        _screen = await OpenScreen<GBBallersUpgradeRoot>(BallersUpgradeData.RootAssetName);
        _screen.SetScrollEnabled(!_tutorial.IsPlayingTutorial);
        SetSceneVisibility(isVisible: false);
        _skillInfo.PreWarmInfoPanel().Forget();
        await PopulateWidgetsWithData();
        var ballers = GetReadyBallers(_moduleData.Widgets);
        await PopulateScene(_screen, ballers);
        await TakeTurn();
        Update(ballers);
        _scenes.OnSceneLoaded(BallersCollectionDataRecord.BallersCollectionScene);
        return true;
    }

    public void SetSceneVisibility(bool isVisible) => Broadcaster.Broadcast(new SetSceneVisibilityEvent(isVisible));

    public void SetSettingsVisibility(bool isVisible)
    {
        Broadcaster.Broadcast(new SettingsButtonVisibilityEvent(isVisible));
        _moduleData.AreSettingsVisible = isVisible;
    }

    public void OnBackButtonClicked() => Leave().Forget();

    public void ShowBallerScreen(string templateId)
    {
        if (_tutorial.CanOpenAthleteScreen)
        {
            _moduleData.FirstRow = GetReadyBallers(_moduleData.Widgets).ToList().FindIndex(
                baller => baller.Payload.AthleteMeta.TemplateId == templateId);

            // From there a visit to the shop, and a pack that is opened in it, can lead here once more, with another way out.
            var closeFlow = _moduleData.CloseSceneFlow!;
            var comeBack = _flows.Create<CloseBallerScreenToUpgradesFlow>().AddNext(() => SetCloseFlow(closeFlow));
            _flows.Create<OpenBallerScreenFlow>(comeBack, BallerScreenOpeningSource.BallersUpgrade, templateId).Execute();
        }
    }

    public async Task RequestRenderAthlete(string templateId, int instanceId)
    {
        await TakeTurn();
        await _renderer.RequestRenderedAthleteByTemplateId(templateId, instanceId, ScreensWithAthletes.BallersUpgrades);
    }

    public void OpenUpgradePopup(SkillData skillData, string athleteId) =>
        Broadcaster.Broadcast(new ShowUpgradeBallerPopupEvent(
            CardOf(skillData), skillData, _moduleData.StarsBalance, NameOf(skillData), athleteId));

    public void OpenFusePopup(SkillData skillData, string athleteId) =>
        Broadcaster.Broadcast(new ShowFuseSkillPopupEvent(CardOf(skillData), skillData, NameOf(skillData), athleteId));

    public async Task ShowInfo(string skillId, string athleteId)
    {
        if (FindSlot(athleteId, skillId) is { } slot && _athletes.GetAthleteData(athleteId)?.TemplateId is { } templateId)
        {
            await _skillInfo.ShowPanel(Skills.SkillData.CreateFromSkillSlotData(skillId, athleteId, templateId, slot, _skills));
        }
    }

    public async Task UpgradeAthlete(string athleteId, string signature)
    {
        if (await Improve(Upgrade, () => LevelOf(athleteId), () => UpgradeAthleteAnimation(athleteId), ShowBalances))
        {
            _tutorial.Trigger(TutorialEventTriggerCondition.UpgradeCompleted);
        }

        Task<bool> Upgrade()
        {
            _tutorial.Trigger(TutorialEventTriggerCondition.UpgradeStarted);
            return _athletes.UpgradeAthlete(athleteId, signature);
        }

        void ShowBalances(bool isSceneKnown)
        {
            // The upgrade's own answer tells them, too.
            var (gems, stars) = isSceneKnown
                ? (_moduleData.GemsBalance, _moduleData.StarsBalance)
                : ((int)_inventory.GetInventoryItemAmount("gem"), (int)_inventory.GetInventoryItemAmount("athlete_xp"));
            Broadcaster.Broadcast(new UpdateGemsBalanceEvent(gems));
            Broadcaster.Broadcast(new UpdateStarsBalanceEvent(stars));
        }
    }

    public async Task UpgradeSkill(string athleteId, string signature, string skillId)
    {
        if (await Improve(
            () => _athletes.UpgradeSkill(athleteId, signature),
            () => LevelOf(athleteId, skillId),
            () => UpgradeSkillAnimation(athleteId, skillId)))
        {
            _tutorial.Trigger(TutorialEventTriggerCondition.UpgradeSkillComplete);
        }
    }

    public Task FuseSkill(string athleteId, string signature, string skillId) => Improve(
        () => _athletes.FuseSkill(athleteId, signature),
        () => LevelOf(athleteId, skillId),
        () => FuseSkillAnimation(athleteId, skillId));

    /// <summary>Athletes with something to do, of whom the client knows who they are.</summary>
    private static IReadOnlyList<BallerUpgradeWidgetData> GetReadyBallers(IEnumerable<BallerUpgradeWidgetData> allBallers) =>
        [.. allBallers.Where(baller => baller.Payload is { IsReady: true, AthleteMeta.CatalogData: not null })];

    /// <summary>What the scene does not tell comes from the lists of all athletes and skills.</summary>
    private async Task PopulateWidgetsWithData()
    {
        await _athletes.UpdateOwnedAthletes();
        foreach (var baller in _moduleData.Widgets.Select(widget => widget.Payload))
        {
            var isInLineup = baller.AthleteMeta.IsInLineup;
            baller.AthleteMeta = _athletes.GetAthleteData(baller.AthleteMeta.Pid) ?? baller.AthleteMeta;
            baller.AthleteMeta.IsInLineup = isInLineup;
            foreach (var slot in baller.Skills)
            {
                slot.SkillData = slot.SkillData with
                {
                    Level = Math.Max(slot.SkillData.Level, 1),
                    Rarity = _skills.GetSkillData(slot.SkillData.Id)?.Rarity ?? slot.SkillData.Rarity,
                };
            }
        }
    }

    private async Task PopulateScene(GBBallersUpgradeRoot screen, IReadOnlyList<BallerUpgradeWidgetData> suitableBallers)
    {
        var previewBank = _moduleData.PreviewBank ??= await LoadPreviewBank();
        await ShowOn(screen, seen => new PopulateBallersUpgrade(
            suitableBallers, _moduleData.GemsBalance, _moduleData.StarsBalance, previewBank, seen));
    }

    private async Task<Dictionary<string, ActionCardPreview>> LoadPreviewBank()
    {
        var parent = _client.SceneObject.CreateChild("preview bank", isActive: false);
        var previewBank = new Dictionary<string, ActionCardPreview>();
        foreach (var skill in _skills.GetAllSkillData())
        {
            await TakeTurn();
            if (await _cards.GetPreviewCard(skill.Asset, parent) is { } preview)
            {
                previewBank.Add(skill.Id, preview);
            }
        }

        return previewBank;
    }

    /// <summary>
    /// Refused or not: the server knows how things stand now. Nothing can be pressed before it was seen what has become better.
    /// </summary>
    /// <param name="improve">Asks the server.</param>
    /// <param name="level">How good the athlete is at it.</param>
    /// <param name="animation">Shows what has become better.</param>
    /// <param name="showNews">Shows what else the server has told, also when it has refused. It learns whether the scene is among that.</param>
    private async Task<bool> Improve(Func<Task<bool>> improve, Func<int> level, Func<Task> animation, Action<bool>? showNews = null)
    {
        using var input = _inputLock.Take();
        var before = level();
        var isDone = await improve();
        var isKnown = await FetchScene(BallersUpgradeData.JsonName);
        if (isKnown || isDone)
        {
            // Without news of the rest, at least the athlete is known to be better.
            await PopulateWidgetsWithData();

            // A yes may have been lost on its way.
            isDone |= level() > before;
            showNews?.Invoke(isKnown);
            _skillInfo.HidePanel();
            Broadcaster.Broadcast(new HideUpgradeBallerPopupEvent());
            Broadcaster.Broadcast(new HideFuseBallerPopupEvent());
            if (!isDone)
            {
                _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
            }
        }

        if (!isDone)
        {
            Update(GetReadyBallers(_moduleData.Widgets));
            return false;
        }

        var isSeen = animation();

        // All rows show at once what is left to do, but none leaves before the animation has been seen.
        Update(_moduleData.Widgets);
        await isSeen;
        Update(GetReadyBallers(_moduleData.Widgets));
        return true;
    }

    private void Update(IReadOnlyList<BallerUpgradeWidgetData> ballers) =>
        Broadcaster.Broadcast(new UpdateUpgradeBallerScreenEvent(ballers));

    private async Task Leave()
    {
        await (_moduleData.CloseSceneFlow?.ExecuteAsync() ?? Task.CompletedTask);
        if (_screen.IsOpen())
        {
            // There was no way out: the player may try again.
            SetSceneVisibility(isVisible: true);
        }
    }

    private Task UpgradeAthleteAnimation(string athleteId)
    {
        PlayBallerUpgradeSound(athleteId);
        _renderer.SetAnimationTrigger(athleteId, MetaAthletesAnimationsEnum.SkillEquip);
        return ShowOn(_screen!, seen => new ShowBallerUpgradeAnimationEvent(seen, FindBaller(athleteId), athleteId));
    }

    private Task UpgradeSkillAnimation(string athleteId, string skillId)
    {
        FindSlot(athleteId, skillId)?.Status = SkillSlotData.Upgraded;
        PlaySkillUpgradeSound(athleteId);
        _renderer.SetAnimationTrigger(athleteId, MetaAthletesAnimationsEnum.SkillEquip);
        return ShowOn(_screen!, seen => new ShowSkillUpgradeAnimationEvent(seen, skillId, athleteId));
    }

    private Task FuseSkillAnimation(string athleteId, string skillId)
    {
        FindSlot(athleteId, skillId)?.Status = SkillSlotData.Fused;
        PlaySkillUpgradeSound(athleteId);
        return ShowOn(_screen!, seen => new ShowSkillFuseAnimationEvent(seen, skillId, athleteId));
    }

    private void PlayBallerUpgradeSound(string athleteId) =>
        _renderer.Say(TemplateOf(athleteId), habits => habits.UpgradeBallerSoundBuckets);

    private void PlaySkillUpgradeSound(string athleteId) =>
        _renderer.Say(TemplateOf(athleteId), habits => habits.UpgradeSkillSoundBuckets);

    private int LevelOf(string athleteId) => _athletes.GetAthleteData(athleteId)?.Level ?? 0;

    private int LevelOf(string athleteId, string skillId) =>
        _athletes.GetAthleteData(athleteId)?.Skills.Find(skill => skill.Id == skillId)?.Level ?? 0;

    private string TemplateOf(string athleteId) => _athletes.GetAthleteData(athleteId)?.TemplateId ?? string.Empty;

    private ActionCardPreview? CardOf(SkillData skill) =>
        _moduleData.PreviewBank?.GetValueOrDefault(skill.Id)?.CopyTo(_screen!.SceneObject);

    private string NameOf(SkillData skill) => _cards.GetCardData(skill.Asset)?.Label ?? string.Empty;

    private BallerUpgradeWidgetData? FindBaller(string athleteId) =>
        _moduleData.Widgets.Find(baller => baller.Payload.AthleteMeta.Pid == athleteId);

    private SkillSlotData? FindSlot(string athleteId, string skillId) =>
        FindBaller(athleteId)?.Payload.Skills.Find(slot => slot.SkillData.Id == skillId);
}
