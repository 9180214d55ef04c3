using System.Numerics;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Scene.Widgets;

/// <summary>Says more about its object when the pointer or the focus rests on it, and why it cannot be pressed when it is off.</summary>
public sealed class Tooltip : Component
{
    private const string View = "tooltip";
    private const float RestSeconds = 0.4f;
    private const float Gap = 16f;
    private const float EdgeMargin = 8f;

    private Selectable? _control;
    private TooltipBubble? _bubble;
    private float _rested;

    public string Text { get; set; } = string.Empty;

    protected override void Awake() => _control = SceneObject.GetComponent<Selectable>();

    protected override void Update()
    {
        var isMeant = _control is { IsPointerOver: true, IsPointerDown: false } or { ShowsFocus: true } && Text.Length > 0;
        _rested = isMeant ? _rested + World.Time.UnscaledDeltaTime : 0f;
        if (!isMeant)
        {
            Close();
        }
        else if (_rested >= RestSeconds && !_bubble.IsAlive())
        {
            _bubble = World.Views.Create<TooltipBubble>(View);
            _bubble.Show(Text);
        }
    }

    protected override void LateUpdate()
    {
        if (_bubble.IsAlive() && SceneObject.GetComponent<RectTransform>() is { } rect)
        {
            PlaceAt(rect, _bubble);
        }
    }

    protected override void OnDisable() => Close();

    private static void PlaceAt(RectTransform target, TooltipBubble bubble)
    {
        var body = bubble.Body;
        var canvas = body.Parent!.Rect.Size;
        var top = target.Transform.TransformPoint(new Vector3(target.Rect.Center.X, target.Rect.Top, 0f));
        var half = (body.Size.X / 2f) + EdgeMargin;
        var x = Math.Clamp(top.X, Math.Min(half, canvas.X / 2f), Math.Max(canvas.X - half, canvas.X / 2f));

        // Above, as long as there is room.
        var isAbove = top.Y + Gap + body.Size.Y < canvas.Y;
        var y = isAbove ? top.Y + Gap : top.Y - target.Rect.Height - Gap - body.Size.Y;
        body.AnchoredPosition = new Vector2(x, y);
        bubble.Pointer.Transform.LocalRotation = Turn.Euler(0f, 0f, isAbove ? 0f : 180f);
    }

    private void Close()
    {
        if (_bubble.IsAlive())
        {
            _bubble.SceneObject.Destroy();
        }

        _bubble = null;
    }
}

/// <summary>What a tooltip shows.</summary>
public sealed class TooltipBubble : Component
{
    [ViewPart] private readonly Label _text = null!;

    [ViewPart]
    public RectTransform Body { get; private set; } = null!;

    /// <summary>Points down, to what it is about.</summary>
    [ViewPart]
    public RectTransform Pointer { get; private set; } = null!;

    public void Show(string text) => _text.Text = text;
}
