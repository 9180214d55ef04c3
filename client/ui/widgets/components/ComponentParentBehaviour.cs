using Client.Core;
using Scene.Objects;

namespace Client.Ui.Widgets.Components;

/// <summary>Stands on the root of a screen: all places below it begin as seen, and hide when the server has nothing for them.</summary>
public abstract class ComponentParentBehaviour<TModule> : BaseSceneBehaviour<TModule>
    where TModule : class
{
    protected override void ManagedAwake()
    {
        foreach (var place in SceneObject.GetComponentsInChildren<ComponentPlaceholder<TModule>>(includeInactive: true).ToArray())
        {
            place.SceneObject.SetActive(true);
            place.Initialize(_genericModule);
        }
    }
}
