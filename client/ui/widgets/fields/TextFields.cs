using System.Globalization;
using Client.Core.Tools;
using Client.Ui.Toolkit;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Widgets.Fields;

/// <summary>A field that stands on a label.</summary>
public abstract class LabelField : FlexField
{
    [ViewPart] protected readonly Label _label = null!;

    public override void SetEmpty() => _label.Text = string.Empty;

    protected static string TextOf(FieldData data) => Convert.ToString(data.Token, CultureInfo.InvariantCulture) ?? string.Empty;
}

public sealed class TextFlexField : LabelField
{
    protected override void InternalPopulate(FieldData data) => _label.Text = TextOf(data);
}

/// <summary>What is no number changes nothing.</summary>
public sealed class NumberFlexField : LabelField
{
    /// <summary>Such as "N0", which groups thousands.</summary>
    public string Format { get; set; } = string.Empty;

    public override void SetEmpty()
    {
    }

    protected override void InternalPopulate(FieldData data)
    {
        if (data.Token is int or long or float or double)
        {
            var format = string.IsNullOrWhiteSpace(Format) ? null : Format;
            _label.Text = ((IFormattable)data.Token).ToString(format, CultureInfo.InvariantCulture);
        }
    }
}

/// <summary>Puts words around a value. A number that needs a format of its own has <see cref="NumberFlexField"/>.</summary>
public sealed class FormattedTextFlexField : LabelField
{
    public string Format { get; set; } = "{0}";

    protected override void InternalPopulate(FieldData data) => _label.Format(Format, TextOf(data));
}

/// <summary>Several values in one text.</summary>
public sealed class FormattedTextArrayFlexField : LabelField
{
    public string Format { get; set; } = "{0}";

    protected override void InternalPopulate(FieldData data) => _label.Format(Format, [.. data.As<Array>()]);
}
