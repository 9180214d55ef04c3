using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>Shows one of several pictures in the image of its object.</summary>
public sealed class ImageSpriteByIndex : Component
{
    [ViewSetting] private readonly string _sprites = string.Empty;

    /// <summary>A number outside the list shows its first or last picture.</summary>
    public void ChangeSprite(int index)
    {
        var sprites = _sprites.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (sprites.Length > 0 && SceneObject.GetComponent<Image>() is { } image)
        {
            image.OverrideSprite = sprites[Math.Clamp(index, 0, sprites.Length - 1)];
        }
    }
}
