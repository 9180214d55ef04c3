using Client.Features.Skills;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>A card from a pack, with a sign on it when its skill is new to the player.</summary>
public sealed class SkillRewardCardParent : Component
{
    private const float SecondsUntilNewLabel = 0.2f;

    [ViewPart] private readonly RarityPaint? _paint;
    [ViewPart] private readonly ActionCardPreview _preview = null!;
    [ViewPart] private readonly SceneObject _newLabelContent = null!;
    private bool _isNew;

    public void Populate(SkillRewardViewData card)
    {
        _preview.SetInfo(card.Rarity, card.Name, card.Icon);
        _preview.SetAmount(card.Amount);
        _paint?.Show(card.Rarity);
        _isNew = card.IsNew;
        _newLabelContent.SetActive(_isNew);
        _newLabelContent.GetComponentInChildren<Label>(includeInactive: true)!.Text = $"new {card.Category}";
    }

    /// <summary>While its pack is closed: the card itself is to be seen, and all else is told later.</summary>
    public void Tease(SkillRewardViewData card)
    {
        Populate(card);
        HideNew();
        _preview.CardBackVisibility(isBackUp: false);
    }

    /// <summary>From now on it could be any card.</summary>
    public void TurnOver() => _preview.CardBackVisibility(isBackUp: true);

    /// <summary>Until its turn has come.</summary>
    public void HideImmediate()
    {
        _preview.HideImmediate();
        HideNew();
    }

    /// <summary>The card first, and a moment later that it is new.</summary>
    public void ShowAnimation()
    {
        _preview.ShowAnimation();
        RevealWithDelay(SecondsUntilNewLabel);
    }

    private void HideNew() => _newLabelContent.SetActive(false);

    private void RevealWithDelay(float seconds) =>
        World.Tweens.Delay(seconds, () => _newLabelContent.SetActive(_isNew)).InRealTime().For(this);
}
