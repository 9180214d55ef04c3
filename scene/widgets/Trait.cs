using Scene.Layout;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Something about an object that its states may change.</summary>
internal sealed record Trait(Func<SceneObject, object?> Read, Action<SceneObject, object?> Write)
{
    public static readonly Trait IsActive = new(owner => owner.IsActive, (owner, value) => owner.SetActive((bool)value!));

    public static readonly Trait Alpha = On(GroupOf, group => group.Alpha, (group, value) => group.Alpha = value);

    public static readonly Trait Fill = On<Shape, Paint>(shape => shape.Fill, (shape, value) => shape.Fill = value);

    public static readonly Trait Color = On<Graphic, Color>(graphic => graphic.Color, (graphic, value) => graphic.Color = value);

    public static readonly Trait Text = On<Label, string>(label => label.Text, SetText);

    public static readonly Trait Sprite = On<Image, string?>(image => image.Sprite, (image, value) => image.Sprite = value);

    public static readonly Trait Look = On<ButtonFace, Look>(button => button.Look, (button, value) => button.Look = value);

    public static readonly Trait Face =
        On<ButtonFace, Paint>(button => button.Look.Face, (button, value) => button.Look = button.Look with { Face = value });

    /// <summary>For what stands on a button in the colour "look".</summary>
    public static readonly Trait FaceText =
        On<ButtonFace, Color>(button => button.Look.Text, (button, value) => button.Look = button.Look with { Text = value });

    public static readonly Trait IsInteractable =
        On<Selectable, bool>(control => control.IsInteractable, (control, value) => control.IsInteractable = value);

    public static readonly Trait IsGroupInteractable =
        On(GroupOf, group => group.IsInteractable, (group, value) => group.IsInteractable = value);

    public static readonly Trait State = On<States, string?>(states => states.Current, (states, value) => states.Show(value!));

    private static Trait On<TComponent, TValue>(Func<TComponent, TValue> read, Action<TComponent, TValue> write)
        where TComponent : Component => On(owner => owner.GetComponent<TComponent>()!, read, write);

    private static Trait On<TComponent, TValue>(
        Func<SceneObject, TComponent> find, Func<TComponent, TValue> read, Action<TComponent, TValue> write) =>
        new(owner => read(find(owner)), (owner, value) => write(find(owner), (TValue)value!));

    private static void SetText(Label label, string text)
    {
        // A label that still waits for its text goes on waiting.
        if (label.Text != text)
        {
            label.Text = text;
        }
    }

    private static CanvasGroup GroupOf(SceneObject owner) => owner.GetComponent<CanvasGroup>() ?? owner.AddComponent<CanvasGroup>();
}
