using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Everything that can be won, in one line.</summary>
public sealed class PrizeLine : Component
{
    [ViewPart] private readonly Label _gemsAmount = null!;
    [ViewPart] private readonly Label _energyAmount = null!;
    [ViewPart] private readonly Label _athleteXPAmount = null!;
    [ViewPart] private readonly Label _blazeAmount = null!;
    [ViewPart] private readonly Label _skillsPackName = null!;
    [ViewPart] private readonly Image _skillsPack = null!;
    [ViewPart] private readonly SceneObject _athleteReward = null!;

    public void Show(IReadOnlyList<PackedReward>? packs)
    {
        packs ??= [];
        Show(_gemsAmount, packs, CurrencyType.Gem);
        Show(_energyAmount, packs, CurrencyType.Energy);
        Show(_athleteXPAmount, packs, CurrencyType.AthleteXP);
        Show(_blazeAmount, packs, CurrencyType.Blaze);
        _athleteReward.SetActive(packs.Any(pack => pack.Type == RewardType.Athlete));
        var skills = packs.FirstOrDefault(pack => pack.Type == RewardType.SkillsPacks);
        _skillsPack.SceneObject.Parent!.SetActive(skills is not null);
        if (skills is not null)
        {
            _skillsPack.Color = PrizeIcon.ColorOf(skills);
            _skillsPackName.Text = $"{skills.GetPackRarity()} pack";
        }
    }

    private static void Show(Label label, IEnumerable<PackedReward> packs, CurrencyType currency)
    {
        var amount = packs.Sum(pack => pack.GetCurrency(currency)?.Amount ?? 0f);
        label.Text = $"{amount:N0}";
        label.SceneObject.Parent!.SetActive(amount > 0f);
    }
}
