using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Shows the state that is called like the device in use: mouse, keyboard or gamepad.</summary>
public sealed class DeviceStates : Component
{
    protected override void OnEnable()
    {
        World.Input.State.DeviceChanged += Show;
        Show();
    }

    protected override void OnDisable() => World.Input.State.DeviceChanged -= Show;

    // The same press may have closed the screen: then there are none left.
    private void Show() => SceneObject.GetComponent<States>()?.Show(World.Input.State.Device);
}
