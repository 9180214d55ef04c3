using Client.Features.Skills;
using Client.Ui.Widgets;
using Client.Ui.Widgets.Fields;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Summary.Widgets;

/// <summary>A pack of skills in the colour of its rarity, with its name.</summary>
public sealed class SkillzPackFlexField : FlexField
{
    [ViewPart] private readonly Image _pack = null!;
    [ViewPart] private readonly Label? _packLabel;

    protected override void InternalPopulate(FieldData data)
    {
        var rarity = (SkillRarity)data.As<int>();
        _pack.Color = rarity.Paints()[0];
        _packLabel?.Text = $"{rarity} pack";
    }
}
