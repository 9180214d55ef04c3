using Client.Core;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Skills;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>
/// The frame of somebody whom a reward brings. Where it has room for it, it also tells what they play and which skills they know already: a
/// small card for each rarity.
/// </summary>
public sealed class NewcomerFrame : BaseSelfInjectedSceneBehaviour<IAthleteUIRendererModuleInternal, IAthleteUIRendererModule>
{
    private const int MaxSkillCards = 4;

    [ViewSetting] private readonly ScreensWithAthletes _screen = ScreensWithAthletes.None;
    [ViewPart] private readonly Image? _role;
    [ViewPart] private readonly ViewItem? _skillCard;

    /// <returns>What is known of them.</returns>
    public AthleteMetaData? Show(AthleteReward newcomer)
    {
        SceneObject.SetActive(true);
        InitGB();
        var athlete = _module.ShowNewcomer(newcomer.TemplateId, SceneObject.InstanceId, _screen);
        _role?.SceneObject.SetActive(athlete is not null);
        _role?.Sprite = athlete?.Role.ToIcon() ?? _role.Sprite;
        if (_skillCard is not null)
        {
            foreach (var (rarity, count) in newcomer.SpecialSkills.Take(MaxSkillCards))
            {
                var card = _skillCard.Create();
                card.GetComponent<RarityPaint>()!.Show(rarity);
                var counter = card.GetComponentInChildren<Label>(includeInactive: true)!;
                counter.Text = $"{count}";
                counter.SceneObject.SetActive(count != 1);
            }
        }

        return athlete;
    }
}
