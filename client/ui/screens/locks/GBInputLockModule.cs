using Client.Core;
using Scene.Animation;

namespace Client.Ui.Screens.Locks;

/// <summary>Lies over every screen and catches what is pressed.</summary>
public sealed class GBInputLockModule : BaseSceneBehaviour<IInputLockModuleInternal>
{
    protected override void ManagedAwake() => SubscribeToEvent<SetMetaInputLockEvent>(e =>
    {
        SceneObject.SetActive(e.Enabled);
        if (e.Enabled)
        {
            // What takes long shows itself, counted from the last call.
            SceneObject.GetComponent<Animator>()?.Play("Show");
        }
    });
}
