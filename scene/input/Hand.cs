using Scene.Objects;
using Scene.Time;
using Scene.Widgets;

namespace Scene.Input;

/// <summary>
/// Decides what a press means. The mouse is one hand, Enter with its pad button another, and each has one control before it. Where the
/// player has led the hand, by moving the mouse or with an arrow, a press counts at once. A control that came there by itself has to be seen
/// first. All other keys always count.
/// </summary>
internal sealed class Hand(GameTime time)
{
    private const double SecondsToSee = 0.35;
    private const double SecondsToPay = 0.6;

    private double _since;

    /// <summary>What is before the hand, also while it has vanished for a moment: when it comes back, it is still the same.</summary>
    public Selectable? Control { get; private set; }

    /// <summary>Something lies before the hand: a control or a part of one.</summary>
    public void Meet(SceneObject? part, bool isLed)
    {
        if (part.ControlOf() is { } control && control != Control)
        {
            (Control, _since) = (control, isLed ? double.NegativeInfinity : time.UnscaledElapsed);
        }
    }

    /// <summary>The control has only now come into sight, or means something else from now on.</summary>
    public void SeeAnew() => _since = time.UnscaledElapsed;

    /// <summary>Whether a press there counts. Where there is no control, nothing is pressed by accident.</summary>
    public bool Means(SceneObject? part)
    {
        Meet(part, isLed: false);
        var seconds = time.UnscaledElapsed - _since;
        if (Control is { Costs: true })
        {
            // Each press begins the time anew, also one that reaches nothing while the screen is locked: a hand that hammers on pays once at
            // most, and a short rest is enough.
            SeeAnew();
        }

        return part.ControlOf() is not { } control || seconds >= (control.Costs ? SecondsToPay : SecondsToSee);
    }
}
