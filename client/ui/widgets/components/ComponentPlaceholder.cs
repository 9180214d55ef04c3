using Client.Core;
using Scene.Views;

namespace Client.Ui.Widgets.Components;

/// <summary>Where one of the components stands that the server describes. Without its component it is hidden.</summary>
public abstract class ComponentPlaceholder<TModule> : BaseSceneBehaviour<TModule>
    where TModule : class
{
    /// <summary>Off for what is there with or without a component.</summary>
    [ViewSetting] private readonly bool _hasData = true;
    [ViewSetting] private readonly string? _type = null;

    /// <summary>Which component it shows.</summary>
    public string? Type => _type;

    protected override void ManagedAwake() => SubscribeToEvent<PopulateComponentEvent>(e =>
    {
        var data = _hasData ? e.Components.FirstOrDefault(component => component.Type == Type) : null;
        if (_hasData && data is null)
        {
            SceneObject.SetActive(false);
        }
        else
        {
            Populate(data);
        }
    });

    protected virtual void Populate(ComponentData? data)
    {
    }
}

/// <summary>A placeholder whose component has more to say than its type.</summary>
public abstract class ComponentPlaceholder<TModule, TData> : ComponentPlaceholder<TModule>
    where TModule : class
    where TData : ComponentData
{
    protected sealed override void Populate(ComponentData? data)
    {
        if (data is TData component)
        {
            Populate(component);
        }
    }

    protected abstract void Populate(TData data);
}
