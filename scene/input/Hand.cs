using Scene.Objects;
using Scene.Time;
using Scene.Widgets;

namespace Scene.Input;

/// <summary>
/// Decides what a press means. The mouse is one hand, Enter with its pad button another, and each has one control before it. Where the
/// player has led the hand, by moving the mouse or with an arrow, a press counts at once. A control that came there by itself has to be seen
/// first, and where a press costs something, the hand has to rest before it. All other keys always count.
/// </summary>
internal sealed class Hand(GameTime time)
{
    private const double SecondsToSee = 0.35;
    private const double SecondsToRest = 0.6;

    private double _seenAt;
    private double _pressedAt = double.NegativeInfinity;

    /// <summary>What is before the hand, also while it has vanished for a moment: when it comes back, it is still the same.</summary>
    public Selectable? Control { get; private set; }

    /// <summary>Something lies before the hand: a control or a part of one.</summary>
    public void Meet(SceneObject? part, bool isLed)
    {
        if (part.ControlOf() is { } control && control != Control)
        {
            Control = control;
            (_seenAt, _pressedAt) = isLed ? (double.NegativeInfinity, double.NegativeInfinity) : (time.UnscaledElapsed, _pressedAt);
        }
    }

    /// <summary>The control has only now come into sight, or means something else from now on.</summary>
    public void SeeAnew() => (_seenAt, _pressedAt) = (time.UnscaledElapsed, time.UnscaledElapsed);

    /// <summary>Whether a press there counts. Where there is no control, nothing is pressed by accident.</summary>
    public bool Means(SceneObject? part)
    {
        Meet(part, isLed: false);
        var (now, pressedAt) = (time.UnscaledElapsed, _pressedAt);

        // Also a press that reaches nothing while the screen is locked: a hand that hammers on pays once at most.
        _pressedAt = now;
        return part.ControlOf() is not { } control
            || (now - _seenAt >= SecondsToSee && (!control.Costs || now - pressedAt >= SecondsToRest));
    }
}
