using Client.Core;
using Scene.Animation;
using Scene.Views;

namespace Client.Ui.Screens.Locks;

/// <summary>Lies over every screen and catches what is pressed. A moment after the server was asked, it shows a sign of waiting.</summary>
public sealed class GBInputLockModule : BaseSceneBehaviour<IInputLockModuleInternal>
{
    [ViewPart] private readonly Animator _animator = null!;

    protected override void ManagedAwake() => SubscribeToEvent<SetMetaInputLockEvent>(e => SceneObject.SetActive(e.Enabled));

    protected override void OnEnable() => _animator.Play("Show");

    protected override void Update()
    {
        if (!_module.IsServerAsked)
        {
            // The moment begins with the request.
            _animator.Play("Show");
        }
    }
}
