using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Skills;

/// <summary>Five marks, of which a rarity fills as many as it counts: it can be told without its colour.</summary>
public sealed class RarityMarks : Component
{
    [ViewPart("mark")] private readonly List<Shape> _marks = [];

    [ViewSetting("rarity")]
    public SkillRarity Rarity { get; private set; }

    public void Show(SkillRarity rarity)
    {
        Rarity = rarity;
        for (var i = 0; i < _marks.Count; i++)
        {
            _marks[i].Fill = new Paint(i < rarity.Marks() ? Theme.Shared.Color("cream") : Theme.Shared.Color("ink").WithAlpha(0.35f));
        }
    }

    protected override void Awake() => Show(Rarity);
}
