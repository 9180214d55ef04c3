using Scene.Input;
using Scene.Layout;
using Scene.Objects;

namespace Scene.Widgets;

public enum SignDevice
{
    Current,
    Keyboard,
    Gamepad,
}

/// <summary>Writes on its label which key or pad button does an action, for the device that the player uses now.</summary>
public sealed class KeySign : Component
{
    private Paint _keyPaint;
    private float _keyRadius;
    private bool _isLit;
    private bool _isTrue = true;

    /// <summary>The name of the action in the bindings.</summary>
    public string Action
    {
        get;
        set
        {
            field = value;
            if (SceneObject is { IsActiveInHierarchy: true })
            {
                Show();
            }
        }
    } = string.Empty;

    /// <summary>Whose sign is shown: of the device in use, or always of the same one.</summary>
    public SignDevice For { get; set; }

    /// <summary>What the key does, where one part of the screen shows several keys.</summary>
    public string Suffix { get; set; } = string.Empty;

    /// <summary>What the key presses, where the sign does not only tell of it.</summary>
    public Selectable? Control => SceneObject.GetComponentInParent<Selectable>();

    /// <summary>Whether the key lights up while it is held.</summary>
    public bool LightsUp { get; set; }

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

    protected override void Update()
    {
        if (LightsUp && _isLit != World.Input.IsDown(Action))
        {
            _isLit = !_isLit;
            Show();
        }

        if (_isTrue != IsTrue())
        {
            _isTrue = !_isTrue;
            (SceneObject.GetComponent<CanvasGroup>() ?? SceneObject.AddComponent<CanvasGroup>()).Alpha = _isTrue ? 1f : 0f;
        }
    }

    /// <summary>Enter presses one control at a time: the others do not show its sign.</summary>
    private bool IsTrue() => Action != Bindings.Submit || Control is not { } control || World.Input.EnterControl == control;

    private void Show()
    {
        // With the mouse in hand, the keyboard still lies in front of the player.
        var isPad = For == SignDevice.Gamepad || (For == SignDevice.Current && World.Input.State.Device == Device.Gamepad);
        var device = isPad ? Device.Gamepad : Device.Keyboard;
        if (SceneObject.GetComponentInChildren<Label>(includeInactive: true) is { } label)
        {
            label.Text = $"{World.Input.Bindings.SignOf(Action, device)} {Suffix}".TrimEnd();
        }

        if (SceneObject.GetComponent<Shape>() is { } shape)
        {
            // The four round buttons have a colour each.
            var color = device == Device.Gamepad ? ColorOf(World.Input.Bindings.ButtonOf(Action)) : null;
            shape.Fill = _isLit ? new Paint(Color.Parse("#3CF0C4")) : color is { } paint ? new Paint(paint) : _keyPaint;
            shape.Radius = color is null ? _keyRadius : shape.Rect.Size.Y / 2f;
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
