using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Widgets.Fields;

/// <summary>Shows one value of a widget on the element on which it stands.</summary>
public abstract class FlexField : Component
{
    [ViewSetting] private readonly string _id = string.Empty;

    /// <summary>The value's name: that of the element, unless the file gives another.</summary>
    public string Id => _id.Length > 0 ? _id : Name;

    /// <summary>Whether the field is emptied when there is no value for it.</summary>
    public bool SupportEmpty { get; set; } = true;

    /// <summary>What it was given last.</summary>
    public FieldData? FieldData { get; private set; }

    public void Populate(FieldData data)
    {
        FieldData = data;
        InternalPopulate(data);
    }

    public virtual void SetEmpty()
    {
    }

    protected abstract void InternalPopulate(FieldData data);
}
