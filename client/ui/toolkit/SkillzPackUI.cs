using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>A pack of skills in the colour of its rarity, with its name.</summary>
public sealed class SkillzPackUI : Component
{
    [ViewPart] private readonly Image _pack = null!;
    [ViewPart] private readonly Label? _packName = null;
    private bool _isKnown;

    /// <param name="rarity">"rare", "super", "epic", "legendary" or "mythic"; there are no others.</param>
    public void SetPackSprite(string rarity)
    {
        _isKnown = true;
        SceneObject.SetActive(true);
        _pack.Color = Theme.Shared.Color($"{rarity}-light");
        _packName?.Text = $"{rarity} pack";
    }

    /// <summary>Nothing is seen until it is known which pack it is.</summary>
    protected override void Awake() => SceneObject.SetActive(_isKnown || World.Views.ShowsSamples);
}
