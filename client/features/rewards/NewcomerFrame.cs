using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Match;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>The frame of an athlete who comes with a reward, with their role and the skills that they know already.</summary>
public sealed class NewcomerFrame : Component
{
    [ViewSetting] private readonly ScreensWithAthletes _screen = ScreensWithAthletes.None;
    [ViewPart] private readonly Image _role = null!;
    [ViewPart] private readonly SkillCardPreviewGroup _skillCards = null!;

    /// <param name="templateId">Who it is.</param>
    /// <param name="skills">How many there are of each rarity.</param>
    /// <param name="role">None where it stands beside them in words.</param>
    /// <param name="renderer">Lets them stand there.</param>
    public Task Show(
        string templateId, IReadOnlyDictionary<SkillRarity, int>? skills, AthleteRoleType role, IAthleteUIRendererModule renderer)
    {
        SceneObject.SetActive(true);
        _role.SceneObject.SetActive(role != AthleteRoleType.None);
        _role.Sprite = role.ToIcon();
        _skillCards.Init(skills ?? new Dictionary<SkillRarity, int>());
        return renderer.RequestRenderedAthleteByTemplateId(templateId, SceneObject.InstanceId, _screen);
    }
}
