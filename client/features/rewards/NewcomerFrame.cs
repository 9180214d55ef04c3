using Client.Core.Tools;
using Client.Features.Athletes;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>The frame of somebody whom a reward brings, with what they play and which skills they know already.</summary>
public sealed class NewcomerFrame : Component
{
    [ViewSetting] private readonly ScreensWithAthletes _screen = ScreensWithAthletes.None;
    [ViewPart] private readonly Image _role = null!;
    [ViewPart] private readonly SkillCardPreviewGroup _skillCards = null!;

    public Task Show(AthleteReward newcomer, IAthleteUIRendererModule renderer)
    {
        SceneObject.SetActive(true);
        var role = newcomer.AthleteMetaData?.Role;
        _role.SceneObject.SetActive(role is not null);
        _role.Sprite = role?.ToIcon() ?? _role.Sprite;
        _skillCards.Init(newcomer.SpecialSkills);
        return renderer.RequestRenderedAthleteByTemplateId(newcomer.TemplateId, SceneObject.InstanceId, _screen);
    }
}
