/*
 * Fills a grid with one container per skill, sorted by rarity and scaled to their number. Of the
 * two SetSkills overloads, only the one for owned athletes records its containers by skill id, so
 * UpdateSkills and PlayAnimation reach those alone. For owned skills SetOwner writes the athlete's
 * ids into the steps before a container gets the skill, because the container later hands that
 * same data to the module.
 */
using System.Globalization;
using System.Numerics;
using Client.Core;
using Client.Features.Athletes;
using Client.Features.Skills;
using Scene.Layout;
using Scene.Views;

namespace Client.Features.Ballers.Views;

/// <summary>The skills of an athlete, the most common first.</summary>
public sealed class GBSkillsScreen : BaseSceneBehaviour<IBallersCollectionModuleInternal>
{
    private readonly Dictionary<string, GBBallerSkillContainer> _instantiatedContainers = [];
    [ViewPart] private readonly CenteredGridLayout _centeredGridLayout = null!;
    [ViewPart] private readonly ViewItem _ballerSkillContainer = null!;

    /// <summary>How large a single one is, each of two, and so on. More than are told here are as large as the last.</summary>
    [ViewSetting] private readonly string _scalesBySkillCount = "1";

    /// <summary>More than that stand in two rows.</summary>
    [ViewSetting] private readonly int _maxSkillsInRow = 3;

    /// <summary>Of one of the player's own.</summary>
    public async Task SetSkills(AthleteMetaData athleteMetaData, IReadOnlyList<Skill> skillsList)
    {
        SetGridLayout(skillsList.Count);
        // A skill without catalog data has a null rarity, which sorts before the others.
        foreach (var skill in skillsList.OrderBy(skill => _module.SkillsDataProvider.GetSkillData(skill.Skills.Id)?.Rarity))
        {
            SetOwner(skill, athleteMetaData);
            // The next container is added only after this card has loaded, so the grid fills in
            // sorted order.
            var container = _instantiatedContainers[skill.Skills.Id] = Add<GBBallerSkillContainer>(_ballerSkillContainer);
            container.Populate(skill, await _module.ActionCardsModule.GetPreviewCard(skill.Skills.Asset, parent: null));
        }
    }

    /// <summary>Of an athlete whom the player does not have yet: what they will be able to learn.</summary>
    public async Task SetSkills(IReadOnlyList<string> catalogDataSkills)
    {
        SetGridLayout(catalogDataSkills.Count);
        // Ids without catalog data drop out here. The list is made once, so that loading and
        // pairing go through the same skills.
        var skills = catalogDataSkills.Select(_module.SkillsDataProvider.GetSkillData).OfType<DetailedSkillData>()
            .OrderBy(skill => skill.Rarity).ToList();
        // The cards load side by side, yet WhenAll returns them in the order of the skills, so Zip
        // gives each skill its own card.
        var previews = await Task.WhenAll(skills.Select(skill => _module.ActionCardsModule.GetPreviewCard(skill.Asset, parent: null)));
        foreach (var (skill, preview) in skills.Zip(previews))
        {
            Add<GBBallerSkillContainer>(_ballerSkillContainer).Populate(skill.Id, preview);
        }
    }

    public void UpdateSkills(AthleteMetaData athleteMetaData, IEnumerable<Skill> skillsList)
    {
        foreach (var skill in skillsList)
        {
            SetOwner(skill, athleteMetaData);
            // A skill without a recorded container is passed over.
            _instantiatedContainers.GetValueOrDefault(skill.Skills.Id)?.UpdateSkillData(skill);
        }
    }

    public void PlayAnimation(UpdateBallerScreenEvent e)
    {
        if (e.UpdatedData.Skills?.Find(skill => skill.Skills.Id == e.SkillId) is { } skill)
        {
            SetOwner(skill, e.UpdatedData.Athlete.AthleteMetaData!);
            _instantiatedContainers.GetValueOrDefault(e.SkillId)?.PlayAnimation(e.ActionType, skill);
        }
    }

    private static void SetOwner(Skill skill, AthleteMetaData athlete)
    {
        // Either step may be null; OfType leaves those out.
        foreach (var step in new SkillStep?[] { skill.Skills.Upgrade, skill.Skills.Equip }.OfType<SkillStep>())
        {
            (step.AthleteId, step.AthleteTemplateId) = (athlete.Pid, athlete.TemplateId!);
        }
    }

    private void SetGridLayout(int skillsCount)
    {
        var scales = _scalesBySkillCount.Split(' ');
        // With "1 0.9 0.8", five skills clamp to 3 and take index 2, so 0.8; none clamp to 1 and
        // take the first. The invariant culture keeps the point a decimal sign on every system.
        var scale = float.Parse(scales[Math.Clamp(skillsCount, 1, scales.Length) - 1], CultureInfo.InvariantCulture);
        _centeredGridLayout.SceneObject.Transform.LocalScale = new Vector3(scale);
        _centeredGridLayout.Rows = skillsCount > _maxSkillsInRow ? 2 : 1;
    }
}
