using Client.Core;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Ui.Locks;
using Client.Ui.Sound;

namespace Client.Features.Collection;

/// <summary>What makes the athlete on the screen better: stars for a level, and cards for a skill.</summary>
internal sealed class BallerTraining(BaseClient client, BallerScreenModule screen)
{
    private readonly IAthletesProviderModule _athletes = client.Modules.Get<IAthletesProviderModule>();
    private readonly IAthleteUIRendererModule _renderer = client.Modules.Get<IAthleteUIRendererModule>();
    private readonly ISkillInfoModule _skillInfo = client.Modules.Get<ISkillInfoModule>();
    private readonly ISkillsDataProvider _skills = client.Modules.Get<ISkillsDataProvider>();
    private readonly IInputLockModule _inputLock = client.Modules.Get<IInputLockModule>();

    private string AthleteId => screen.Baller.Athlete.Id;

    public Task PerformAthleteUpgrade(string athleteId, string? signature) => Improve(
        signature,
        offer => _athletes.UpgradeAthlete(athleteId, offer),
        habits => habits.UpgradeBallerSoundBuckets,
        () => screen.Baller.Athlete.Level);

    public Task ShowUpgradePopup(SkillsDetails skill) => skill.Upgrade?.Status == SkillUpgradeStatus.Upgradeable
        ? _skillInfo.ShowUpgradePopup(skill, () => PerformSkillUpgrade(skill), () => ShowInfoPopup(skill))
        : Task.CompletedTask;

    public Task ShowEquipPopup(SkillsDetails skill) =>
        _skillInfo.ShowUpgradePopup(skill, () => PerformEquip(skill), () => ShowInfoPopup(skill));

    public Task PerformSkillUpgrade(SkillsDetails skill) => Improve(skill, signature => _athletes.UpgradeSkill(AthleteId, signature));

    public Task PerformEquip(SkillsDetails skill) => Improve(skill, signature => _athletes.FuseSkill(AthleteId, signature));

    /// <summary>Whoever has read all about a skill is not asked again.</summary>
    public Task ShowInfoPopup(SkillsDetails skill) => _skillInfo.ShowPanel(
        SkillData.CreateFromBallerScreenData(skill.Id, screen.Baller, _skills),
        _ => skill.IsEquipped ? PerformSkillUpgrade(skill) : Improve(skill, _athletes.QuickFuseSkill));

    private Task Improve(SkillsDetails skill, Func<string, Task> improve) => Improve(
        skill.Signature,
        improve,
        habits => habits.UpgradeSkillSoundBuckets,
        () => screen.Baller.Skills?.Find(other => other.Skills.Id == skill.Id)?.Skills is { IsEquipped: true } now ? now.Level : 0);

    /// <param name="signature">What the server offers; without it nothing happens.</param>
    /// <param name="improve">Takes the offer.</param>
    /// <param name="words">What the athlete says to it.</param>
    /// <param name="level">How good they are, now and afterwards.</param>
    private async Task Improve(
        string? signature, Func<string, Task> improve, Func<AthleteHabits, WeightedBucket<SoundDesign>> words, Func<int> level)
    {
        var before = level();
        if (signature is not null && await screen.Change(() => improve(signature), () => level() > before))
        {
            _renderer.Say(screen.Baller.Athlete.TemplateId, words);
            await _inputLock.During(() => Task.Delay(TimeSpan.FromSeconds(UpdateBallerScreenEvent.SecondsToSee), client.Time));
        }
    }
}
