using Scene.Input;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Writes on its label which key or pad button does an action, for the device that the player uses now.</summary>
public sealed class KeySign : Component
{
    private string _action = string.Empty;
    private Paint _keyPaint;
    private float _keyRadius;

    /// <summary>The name of the action in the bindings.</summary>
    public string Action
    {
        get => _action;
        set
        {
            _action = value;
            if (SceneObject is not null)
            {
                Show();
            }
        }
    }

    protected override void Awake()
    {
        if (SceneObject.GetComponent<Shape>() is { } shape)
        {
            (_keyPaint, _keyRadius) = (shape.Fill, shape.Radius);
        }
    }

    protected override void OnEnable()
    {
        World.Input.State.DeviceChanged += Show;
        Show();
    }

    protected override void OnDisable() => World.Input.State.DeviceChanged -= Show;

    private void Show()
    {
        // With the mouse in hand, the keyboard still lies in front of the player.
        var device = World.Input.State.Device == Device.Gamepad ? Device.Gamepad : Device.Keyboard;
        if (SceneObject.GetComponentInChildren<Label>(includeInactive: true) is { } label)
        {
            label.Text = World.Input.Bindings.SignOf(_action, device);
        }

        if (SceneObject.GetComponent<Shape>() is { } shape)
        {
            // The four round buttons have a colour each.
            var color = device == Device.Gamepad ? ColorOf(World.Input.Bindings.ButtonOf(_action)) : null;
            shape.Fill = color is { } paint ? new Paint(paint) : _keyPaint;
            shape.Radius = color is null ? _keyRadius : 13f;
        }
    }

    private static Color? ColorOf(PadButton button) => button switch
    {
        PadButton.South => Color.Parse("#5CE69A"),
        PadButton.East => Color.Parse("#FF6F7C"),
        PadButton.West => Color.Parse("#5CC8FF"),
        PadButton.North => Color.Parse("#FFD24A"),
        _ => null,
    };
}
