using System.Numerics;
using Scene.Layout;
using Scene.Objects;
using Scene.Text;

namespace Scene.Widgets;

/// <summary>Shows the state of the input field on its object: its border, and where the next letter will stand.</summary>
public sealed class FieldFace : Component
{
    private const float BlinkSeconds = 1f;

    private InputField? _field;

    public Color Rest { get; set; }

    public Color Active { get; set; }

    public Color Wrong { get; set; }

    public RectTransform? Caret { get; set; }

    /// <summary>What was typed was refused. It ends with the next letter.</summary>
    public bool IsWrong
    {
        get;
        set
        {
            field = value;
            Show();
        }
    }

    protected override void OnEnable()
    {
        _field = SceneObject.GetComponent<InputField>();
        if (_field is not null)
        {
            _field.StateChanged += Show;
            _field.TextChanged += TextChanged;
        }

        Show();
    }

    protected override void OnDisable()
    {
        if (_field is not null)
        {
            _field.StateChanged -= Show;
            _field.TextChanged -= TextChanged;
        }
    }

    protected override void Update()
    {
        if (Caret is { } caret && _field is { IsEditing: true })
        {
            var isLit = World.Time.UnscaledElapsed % BlinkSeconds < BlinkSeconds / 2f;
            caret.SceneObject.GetComponent<Shape>()!.Color = Color.White.WithAlpha(isLit ? 1f : 0f);
        }
    }

    private void TextChanged(string text) => IsWrong = false;

    private void Show()
    {
        if (SceneObject.GetComponent<Shape>() is { } shape)
        {
            shape.BorderColor = IsWrong ? Wrong : _field is { IsEditing: true } or { ShowsFocus: true } ? Active : Rest;
        }

        if (Caret is { } caret && _field is { Label: { } label } field)
        {
            caret.SceneObject.SetActive(field.IsEditing);
            var before = TextLayout.Set(field.Text[..field.Caret], new TextSetting(label.Typeface, label.FontSize, IsRich: false));

            // The hint stays readable behind it.
            caret.AnchoredPosition = new Vector2(field.Text.Length == 0 ? -4f : before.Size.X + 2f, 0f);
        }
    }
}
