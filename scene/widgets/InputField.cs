using System.Text;
using Scene.Input;

namespace Scene.Widgets;

/// <summary>A line that the player types.</summary>
public sealed class InputField : Selectable, ITextTarget
{
    private const float PlaceholderAlpha = 0.5f;

    private string _text = string.Empty;
    private bool _isEditing;

    public event Action<string>? TextChanged;

    /// <summary>Told with Enter alone.</summary>
    public event Action<string>? Submitted;

    public string Text
    {
        get => _text;
        set => SetText(value ?? string.Empty, (value ?? string.Empty).Length);
    }

    /// <summary>0 for no limit.</summary>
    public int MaxLength { get; set; }

    /// <summary>Shown while nothing is typed.</summary>
    public string Placeholder { get; set; } = string.Empty;

    /// <summary>Shown in its place to whoever is to type with a gamepad in hand, which has no letters.</summary>
    public string GamepadHint { get; set; } = string.Empty;

    public Label? Label { get; set; }

    public int Caret { get; private set; }

    public bool IsEditing => _isEditing && HasFocus;

    public void BeginEditing()
    {
        if (!_isEditing && IsUsable)
        {
            _isEditing = true;
            World.Input.Focus.Set(this);
            Changed();
        }
    }

    public void EndEditing()
    {
        if (_isEditing)
        {
            _isEditing = false;
            Changed();
        }
    }

    /// <summary>Letters that could not be shown are not taken.</summary>
    public void OnText(string text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            var canBeShown = Label?.Typeface.Face.Has(rune.Value) != false && !Rune.IsControl(rune);
            if (canBeShown && (MaxLength <= 0 || _text.Length + rune.Utf16SequenceLength <= MaxLength))
            {
                SetText(_text.Insert(Caret, rune.ToString()), Caret + rune.Utf16SequenceLength);
            }
        }
    }

    public bool OnKey(Key key)
    {
        switch (key)
        {
            case Key.Backspace when Caret > 0:
                var from = Before(Caret);
                SetText(_text.Remove(from, Caret - from), from);
                return true;
            case Key.Delete when Caret < _text.Length:
                SetText(_text.Remove(Caret, After(Caret) - Caret), Caret);
                return true;
            case Key.Left:
                SetCaret(Before(Caret));
                return true;
            case Key.Right:
                SetCaret(After(Caret));
                return true;
            case Key.Home:
                SetCaret(0);
                return true;
            case Key.End:
                SetCaret(_text.Length);
                return true;
            case Key.Enter or Key.KeypadEnter:
                EndEditing();
                Submitted?.Invoke(_text);
                return true;
            default:
                return key is Key.Backspace or Key.Delete;
        }
    }

    public override void OnPointerClick(PointerEvent touch) => BeginEditing();

    public override void OnFocusChanged(bool hasFocus, bool isShown)
    {
        base.OnFocusChanged(hasFocus, isShown);
        if (!hasFocus)
        {
            EndEditing();
        }
        else if (FocusRule == FocusRule.First)
        {
            // Where a window begins with it, the player can type at once.
            BeginEditing();
        }
    }

    protected override void Awake() => StateChanged += Show;

    protected override void OnEnable()
    {
        World.Input.State.DeviceChanged += Show;
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        World.Input.State.DeviceChanged -= Show;
        base.OnDisable();
    }

    // Letters outside the basic plane take two places and are one letter.
    private int Before(int caret) => Math.Max(caret - (caret > 1 && char.IsSurrogatePair(_text, caret - 2) ? 2 : 1), 0);

    private int After(int caret) =>
        Math.Min(caret + (caret + 1 < _text.Length && char.IsSurrogatePair(_text, caret) ? 2 : 1), _text.Length);

    private void SetCaret(int caret)
    {
        Caret = caret;
        Changed();
    }

    private void SetText(string text, int caret)
    {
        var hasChanged = _text != text;
        _text = text;
        SetCaret(Math.Clamp(caret, 0, text.Length));
        if (hasChanged)
        {
            TextChanged?.Invoke(_text);
        }
    }

    private void Show()
    {
        if (Label is { } label)
        {
            var needsKeyboard = IsEditing && World.Input.State.Device == Device.Gamepad;
            label.Text = _text.Length > 0 ? _text : needsKeyboard ? GamepadHint : Placeholder;
            label.Color = label.Color.WithAlpha(_text.Length > 0 ? 1f : PlaceholderAlpha);
        }
    }
}
