using Client.Features.Skills;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>The skills that a new athlete knows already: a small card for each rarity.</summary>
public sealed class SkillCardPreviewGroup : Component
{
    private const int MaxCards = 4;

    [ViewPart] private readonly ViewItem _skillCard = null!;

    /// <param name="skills">How many there are of each rarity.</param>
    public void Init(IReadOnlyDictionary<SkillRarity, int> skills)
    {
        foreach (var (rarity, amount) in skills.Take(MaxCards))
        {
            _skillCard.Create<SkillCardPreview>().Init(rarity, amount);
        }
    }
}

public sealed class SkillCardPreview : Component
{
    [ViewPart] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly Label _counter = null!;

    public void Init(SkillRarity rarity, int amount)
    {
        _paint.Show(rarity);
        _counter.Text = $"{amount}";
        _counter.SceneObject.SetActive(amount != 1);
    }
}
