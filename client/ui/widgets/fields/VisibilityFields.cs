using Scene.Views;

namespace Client.Ui.Widgets.Fields;

/// <summary>Shows its element or hides it.</summary>
public sealed class ActiveFlexField : FlexField
{
    public bool Invert { get; set; }

    public override void SetEmpty() => SceneObject.SetActive(false);

    protected override void InternalPopulate(FieldData data) => SceneObject.SetActive(data.As<bool>() != Invert);
}

/// <summary>Shows its element only when the other fields of its group say so, too, which must have been filled before it.</summary>
public sealed class ActiveFlexGroupField : FlexField
{
    [ViewSetting] private readonly string _others = string.Empty;
    private bool _iAmActivating;

    public bool Invert { get; set; }

    protected override void InternalPopulate(FieldData data)
    {
        _iAmActivating = data.As<bool>() != Invert;
        var widget = SceneObject.GetComponentInParent<FlexWidget>();
        var others = _others.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(id => widget?.GetField(id) as ActiveFlexGroupField);
        SceneObject.SetActive(_iAmActivating && others.All(other => other?._iAmActivating == true));
    }
}

/// <summary>Shows one of the elements inside its own; a number outside of their list, the first or last.</summary>
public sealed class ActiveByIndexFlexField : FlexField
{
    protected override void InternalPopulate(FieldData data)
    {
        var shown = Math.Clamp(data.As<int>(), 0, SceneObject.Children.Count - 1);
        for (var i = 0; i < SceneObject.Children.Count; i++)
        {
            SceneObject.Children[i].SetActive(i == shown);
        }
    }
}

/// <summary>Shows the element of that name inside its own, and no other.</summary>
public class ActiveByValueFlexField : FlexField
{
    protected override void InternalPopulate(FieldData data)
    {
        foreach (var child in SceneObject.Children)
        {
            child.SetActive(child.Name == data.As<string>());
        }
    }
}

/// <summary>The same, but an unknown name changes nothing.</summary>
public sealed class ShopPackFlexField : ActiveByValueFlexField
{
    protected override void InternalPopulate(FieldData data)
    {
        if (SceneObject.Children.Any(child => child.Name == data.As<string>()))
        {
            base.InternalPopulate(data);
        }
    }
}
