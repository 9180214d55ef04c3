using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>Shows a text one character a label, such as a code in its boxes.</summary>
public sealed class MultilabelTextLabel : Component
{
    [ViewPart("digit")] private readonly List<Label> _labels = [];

    public void UpdateText(string text)
    {
        for (var i = 0; i < _labels.Count; i++)
        {
            _labels[i].Text = text.Length > i ? text[i..(i + 1)] : string.Empty;
        }
    }
}
