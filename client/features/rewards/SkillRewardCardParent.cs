using Client.Features.Skills;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>A card from a pack, with a sign on it when its skill is new to the player.</summary>
public sealed class SkillRewardCardParent : Component
{
    [ViewPart] private readonly ActionCardPreview _preview = null!;
    [ViewPart] private readonly SceneObject _newLabelContent = null!;

    public void Populate(SkillRewardViewData card)
    {
        _preview.SetInfo(card.Rarity, card.Name, card.Icon);
        _preview.SetAmount(card.Amount);
        SceneObject.GetComponent<RarityPaint>()?.Show(card.Rarity);
        _newLabelContent.SetActive(card.IsNew);
        _newLabelContent.GetComponentInChildren<Label>(includeInactive: true)!.Text =
            $"New {card.Category.ToString().ToLowerInvariant()}";
    }
}
