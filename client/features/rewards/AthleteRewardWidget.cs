using Client.Features.Athletes;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>An athlete as a reward, with the skills that it brings.</summary>
public sealed class AthleteRewardWidget : RewardWidget
{
    [ViewPart("won")] private readonly GBNewcomer _newcomer = null!;
    [ViewPart] private readonly Button _closeButton = null!;

    /// <summary>Where the cards of its skills belong.</summary>
    [field: ViewPart("athleteSpecialSkills")]
    public SceneObject Skills { get; } = null!;

    public void Populate(AthleteMetaData athlete) => _newcomer.Populate(
        athlete.CatalogData?.Rarity ?? AthleteRarity.None, athlete.Name, athlete.Role, athlete.ShownLevel);

    protected override IEnumerator<Wait> Play(bool showOpaqueBackground)
    {
        // The way on comes only when the athlete can be seen.
        _closeButton.SceneObject.SetActive(false);
        yield return Wait.Until(() => _newcomer.IsKnown);
        _closeButton.SceneObject.SetActive(true);
        yield return Pause(ForAPress);
    }
}
