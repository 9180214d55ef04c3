using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>Lets the image of its object show one of several pictures, by its place in their row.</summary>
public sealed class ImageSpriteByIndex : Component
{
    [ViewSetting] private readonly string _sprites = string.Empty;

    public void ChangeSprite(int index) => Show(SceneObject.GetComponent<Image>()!, _sprites, index);

    /// <param name="image">Where it is shown.</param>
    /// <param name="sprites">The names of the pictures, with spaces between them.</param>
    /// <param name="index">Which of them; a number outside of the row is its first or last.</param>
    internal static void Show(Image image, string sprites, int index)
    {
        var names = sprites.Split(' ');
        image.OverrideSprite = names[Math.Clamp(index, 0, names.Length - 1)];
    }
}
