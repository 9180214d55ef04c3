using Client.Features.Skills;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Holds a card from a pack, with a sign on it when its skill is new to the player.</summary>
public sealed class SkillRewardCardParent : Component
{
    [ViewPart] private readonly SceneObject _content = null!;
    [ViewPart] private readonly SceneObject _newLabelContent = null!;
    [ViewPart("newLabelContent")] private readonly Label _newLabelText = null!;
    private bool _isNew;

    /// <param name="isNew">Whether the player had none of them.</param>
    /// <param name="category">The kind of skill.</param>
    public void Populate(bool isNew, string category)
    {
        _isNew = isNew;
        _newLabelText.Text = $"new {category}";
        HideNew();
    }

    /// <summary>Below the sign.</summary>
    public void Take(ActionCardPreview card)
    {
        card.SceneObject.SetParent(_content, keepWorldPose: false);
        card.SceneObject.SiblingIndex = 0;
    }

    /// <summary>Takes so much of the full room, with all that is on it.</summary>
    public void SetScale(float scale)
    {
        var (rect, full) = (SceneObject.GetComponent<RectTransform>()!, _content.GetComponent<RectTransform>()!.Size);
        rect.SetSize(Axis.Horizontal, full.X * scale);
        rect.SetSize(Axis.Vertical, full.Y * scale);
        _content.Transform.LocalScale = new(scale);
    }

    public void RevealAfterBackAnimation() => _newLabelContent.SetActive(_isNew);

    public void RevealWithDelay(float seconds) => World.Tweens.Delay(seconds, RevealAfterBackAnimation).InRealTime().For(this);

    public void HideNew() => _newLabelContent.SetActive(false);
}
