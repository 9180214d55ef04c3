using Client.Core.Tools;
using Scene.Objects;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>Fills the gaps in a label's text; a label that is missing needs none.</summary>
public static class LabelExtensions
{
    /// <summary>Its own text says where they are, so this works once.</summary>
    public static void Format(this Label? label, IReadOnlyList<object?> arguments) =>
        label.Format(label?.Text ?? string.Empty, [.. arguments]);

    public static void Format(this Label? label, string format, params object?[] arguments)
    {
        if (label.IsAlive())
        {
            label.Text = format.Format(arguments);
        }
    }
}
