using Client.Core;
using Scene.Animation;

namespace Client.Ui.Screens.Locks;

/// <summary>Lies over every screen and catches what is pressed.</summary>
public sealed class GBInputLockModule : BaseSceneBehaviour<IInputLockModuleInternal>
{
    protected override void ManagedAwake() => SubscribeToEvent<SetMetaInputLockEvent>(e =>
    {
        var isNew = e.Enabled && !SceneObject.IsActive;
        SceneObject.SetActive(e.Enabled);
        if (isNew)
        {
            // From its beginning: what takes long shows itself.
            SceneObject.GetComponent<Animator>()?.Play("Show");
        }
    });
}
