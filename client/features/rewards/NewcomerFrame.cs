using Client.Core;
using Client.Core.Tools;
using Client.Features.Athletes;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>
/// The frame of somebody whom a reward brings. Where it has room for it, it also tells what they play and which skills they know already.
/// </summary>
public sealed class NewcomerFrame : BaseSelfInjectedSceneBehaviour<IAthleteUIRendererModuleInternal, IAthleteUIRendererModule>
{
    [ViewSetting] private readonly ScreensWithAthletes _screen = ScreensWithAthletes.None;
    [ViewPart] private readonly Image? _role;
    [ViewPart] private readonly SkillCardPreviewGroup? _skillCards;

    /// <returns>What is known of them.</returns>
    public AthleteMetaData? Show(AthleteReward newcomer)
    {
        SceneObject.SetActive(true);
        InitGB();
        var athlete = _module.ShowNewcomer(newcomer.TemplateId, SceneObject.InstanceId, _screen);
        _role?.SceneObject.SetActive(athlete is not null);
        _role?.Sprite = athlete?.Role.ToIcon() ?? _role.Sprite;
        _skillCards?.Init(newcomer.SpecialSkills);
        return athlete;
    }
}
