using Scene.Animation;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>A press of this button calls an operation by name: on its own object or on the nearest one above it that offers it.</summary>
public sealed class ClickCall : Component
{
    private Button? _button;

    public string Operation { get; set; } = string.Empty;

    protected override void OnEnable()
    {
        _button = SceneObject.GetComponent<Button>();
        if (_button is not null)
        {
            _button.Clicked += Call;
        }
    }

    protected override void OnDisable()
    {
        if (_button is not null)
        {
            _button.Clicked -= Call;
        }
    }

    private void Call() => Operations.Call(SceneObject, Operation);
}
