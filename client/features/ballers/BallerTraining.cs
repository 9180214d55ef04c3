using Client.Core;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Ui.Screens.Loading;
using Client.Ui.Screens.Locks;
using Client.Ui.Sound;

namespace Client.Features.Ballers;

/// <summary>What makes the athlete on the screen better: stars for a level, and cards for a skill.</summary>
internal sealed class BallerTraining(BaseClient client, BallersCollectionModule collection, BallerScreenControl screen) : ClientPart(client)
{
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly ISkillInfoModule _skillInfo = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IInputLockModule _inputLock = null!;

    public Task ShowUpgradePopup(SkillsDetails skill) => skill.Upgrade?.Status == SkillUpgradeStatus.Upgradeable
        ? ShowPopup(BallersCollectionActionType.Upgrade, skill)
        : Task.CompletedTask;

    public Task ShowEquipPopup(SkillsDetails skill) => ShowPopup(BallersCollectionActionType.Equip, skill);

    /// <summary>All about a skill. Its upgrade button asks no second time.</summary>
    public Task ShowInfoPopup(string skillId) => _skillInfo.ShowPanel(
        SkillData.CreateFromBallerScreenData(skillId, screen.Baller, collection.SkillsDataProvider),
        (_, _, _) => Find(screen.Baller, skillId) is { } skill ? PerformSkillUpgrade(skill.Skills) : Task.CompletedTask);

    public Task PerformSkillUpgrade(SkillsDetails skill) =>
        Improve(BallersCollectionActionType.Upgrade, skill.Id, skill.Upgrade, _athletes.UpgradeSkill);

    public Task PerformEquip(SkillsDetails skill) =>
        Improve(BallersCollectionActionType.Equip, skill.Id, skill.Equip, _athletes.FuseSkill);

    public Task PerformAthleteUpgrade(string athleteId, string? signature) => Improve(
        BallersCollectionActionType.UpgradeAthlete,
        _athletes.GetAthleteData(athleteId)?.TemplateId ?? string.Empty,
        athleteId,
        signature,
        offer => _athletes.UpgradeAthlete(athleteId, offer),
        baller => baller.Athlete.Level,
        habits => habits.UpgradeBallerSoundBuckets);

    private static Skill? Find(BallerScreenData baller, string skillId) =>
        baller.Skills?.Find(skill => skill.Skills.Id == skillId);

    private async Task ShowPopup(BallersCollectionActionType popupType, SkillsDetails skill)
    {
        using var input = _inputLock.Take();
        var preview = await collection.ActionCardsModule.GetPreviewCard(skill.Asset, parent: null);
        var name = collection.ActionCardsModule.GetCardDataBySkillId(skill.Id)?.Label ?? string.Empty;
        collection.Broadcaster.Broadcast(new ShowPopupEvent(popupType, skill, preview, name));
    }

    private Task Improve(
        BallersCollectionActionType actionType, string skillId, SkillStep? step, Func<string, string, Task<bool>> improve) => Improve(
        actionType,
        step?.AthleteTemplateId ?? string.Empty,
        skillId,
        step?.Cta.FirstOrDefault()?.Signiature,
        signature => improve(step!.AthleteId, signature),
        baller => Find(baller, skillId) is { Status: SkillStatus.Equipped, Skills.Level: var now } ? now : 0,
        habits => habits.UpgradeSkillSoundBuckets);

    /// <param name="actionType">What is done.</param>
    /// <param name="templateId">Who gets better.</param>
    /// <param name="subjectId">What it is done to.</param>
    /// <param name="signature">What the server offers; without it nothing happens.</param>
    /// <param name="improve">Takes the offer.</param>
    /// <param name="level">How good the athlete is at it.</param>
    /// <param name="words">What the athlete says to it.</param>
    private async Task Improve(
        BallersCollectionActionType actionType,
        string templateId,
        string subjectId,
        string? signature,
        Func<string, Task<bool>> improve,
        Func<BallerScreenData, int> level,
        Func<AthleteHabits, WeightedBucket<SoundDesign>> words)
    {
        // Until it has been seen what has become better: it is about the athlete on the screen.
        using var input = _inputLock.Take();
        var (before, isDone) = (level(screen.Baller), false);
        if (signature is null)
        {
            return;
        }

        if (await _loading.During(
            ShowLoadingScreenEvent.Unknown,
            ShowLoadingScreenEvent.Unknown,
            () => screen.Ask(templateId, async () => isDone = await improve(signature))) is not { } baller)
        {
            if (isDone)
            {
                await screen.ShowBalances();
            }

            return;
        }

        // Only now: the loading screen would have covered the rolling balances and the closing question.
        collection.ShowComponents();
        _skillInfo.HidePanel();
        if (actionType != BallersCollectionActionType.UpgradeAthlete)
        {
            collection.Broadcaster.Broadcast(new ClosePopupEvent(actionType));
        }

        if (await screen.Judge(level(baller) > before))
        {
            _renderer.Say(templateId, words);
            await screen.Show(seen => new UpdateBallerScreenEvent(screen.Baller, subjectId, actionType, seen));
        }
    }
}
