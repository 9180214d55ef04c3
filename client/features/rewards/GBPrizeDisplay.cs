using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>A prize among others: a small picture, and how much of it or what it is called.</summary>
public sealed class GBPrizeDisplay : Component
{
    [ViewPart] private readonly Image _prizeImage = null!;
    [ViewPart] private readonly Label _prizeText = null!;

    /// <summary>Whether there is room for the name of what is not counted.</summary>
    public bool IsNamed { get; set; }

    /// <summary>Whether an amount stands there as it is: 1500 and 2.5, in place of 1,500 and 2.</summary>
    public bool IsPlain { get; set; }

    /// <param name="prize">What it is.</param>
    /// <param name="count">How many there are, of what is not counted by itself.</param>
    public void Show(PackedReward prize, int count = 1)
    {
        var look = PrizeLook.Of(prize);
        (_prizeImage.Sprite, _prizeImage.Color) = (look.Picture, look.Color);
        var single = IsPlain && look.Amount is { } amount ? $"{amount}" : look.Text;
        var text = count == 1 ? single : $"{count} {single.ToLowerInvariant()}s";
        _prizeText.Text = look.Amount is null && !IsNamed ? string.Empty : text;
    }
}
