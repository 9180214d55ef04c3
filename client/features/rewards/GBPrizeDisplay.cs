using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>A prize among others: a small picture, and how much of it or what it is called.</summary>
public sealed class GBPrizeDisplay : Component
{
    [ViewPart] private readonly Image _prizeImage = null!;
    [ViewPart] private readonly Label _prizeText = null!;

    public void Show(PackedReward prize)
    {
        var look = PrizeLook.Of(prize);
        (_prizeImage.Sprite, _prizeImage.Color, _prizeText.Text) = (look.Picture, look.Color, look.Text);
    }

    /// <summary>What there is more of, the higher the bet.</summary>
    public void ShowWagered(PackedReward prize)
    {
        Show(prize);
        _prizeText.Text = $"+{_prizeText.Text} × bet";
    }
}
