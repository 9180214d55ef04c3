/*
 * Scales the width of the object's RectTransform to a fill amount. SetFillAmount stores the
 * amount, announces it if it has changed, and then resizes. Start measures the full width from
 * which the later sizes are computed, so an amount set earlier is kept and drawn only then.
 */
using System.Globalization;
using System.Numerics;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;

namespace Client.Ui.Sound.Effects;

/// <summary>A bar that fills by growing to the width it has in its view.</summary>
public sealed class ImageSizeFiller : Component
{
    private const float CompletionThreshold = 0.95f;

    private Vector2 _initSizeDelta;
    private float _fillAmount;
    private bool _isComplete;

    /// <summary>Gets the new value.</summary>
    public string OnFillValueChanged { get; set; } = string.Empty;

    /// <summary>Called each time the bar becomes full, not while it stays so.</summary>
    public string OnFillValueComplete { get; set; } = string.Empty;

    [Operation]
    public void SetFillAmount(float fillAmount)
    {
        var hasChanged = fillAmount != _fillAmount;
        _fillAmount = fillAmount;
        if (hasChanged)
        {
            Announce();
        }

        Resize();
    }

    protected override void Start()
    {
        _initSizeDelta = SceneObject.GetComponent<RectTransform>()!.SizeDelta;
        Resize();
    }

    private void Announce()
    {
        Operations.Call(SceneObject, OnFillValueChanged, _fillAmount.ToString(CultureInfo.InvariantCulture));
        var wasComplete = _isComplete;
        // The comparison is strict: 0.95 is not yet full, 0.96 is. Falling back to 0.9 lets the
        // completion call happen again.
        _isComplete = _fillAmount > CompletionThreshold;
        if (_isComplete && !wasComplete)
        {
            Operations.Call(SceneObject, OnFillValueComplete);
        }
    }

    private void Resize()
    {
        if (_initSizeDelta != Vector2.Zero)
        {
            // The clamp is for the width alone: 1.2 on a bar 200 wide is announced as 1.2 and
            // drawn 200 wide.
            var width = _initSizeDelta.X * Math.Clamp(_fillAmount, 0f, 1f);
            SceneObject.GetComponent<RectTransform>()!.SizeDelta = _initSizeDelta with { X = width };
        }
    }
}
