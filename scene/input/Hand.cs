using Scene.Objects;
using Scene.Time;
using Scene.Widgets;

namespace Scene.Input;

/// <summary>
/// Decides what a press means. The mouse is one hand, Enter with its pad button another, and each has one control before it. Where the
/// player has led the hand, by moving the mouse or with an arrow, a press counts at once. A control that came there by itself has to be seen
/// first, and where a press costs something, the hand has to rest before it. All other keys always count.
/// </summary>
/// <param name="time">The world's.</param>
/// <param name="isPointer">
/// Enter shows by its line what it presses, while a mouse lies where it was left. A price counts only when the mouse has moved since the
/// press before, unless that has paid, too, or the price is what Enter always presses there, as "Play" is.
/// </param>
internal sealed class Hand(GameTime time, bool isPointer)
{
    private const double SecondsToSee = 0.35;
    private const double SecondsToRest = 0.6;

    // What is before the hand, also while it has vanished for a moment: when it comes back, it is still the same.
    private Selectable? _control;
    private double _seenAt;
    private double _pressedAt = double.NegativeInfinity;
    private bool _isSought = !isPointer;
    private bool _hasPaid;

    /// <summary>Something lies before the hand: a control or a part of one.</summary>
    public void Meet(SceneObject? part, bool isLed)
    {
        // Also where nothing is yet: whoever knows the place of a button waits there.
        _isSought |= isLed;
        if (part.ControlOf() is { } control && control != _control)
        {
            _control = control;
            (_seenAt, _pressedAt) = isLed ? (double.NegativeInfinity, double.NegativeInfinity) : (time.UnscaledElapsed, _pressedAt);
        }
    }

    /// <summary>The control has come in the place of the one that was pressed: whoever presses on means it, too.</summary>
    public void GoOnWith(Selectable control) => (_control, _isSought, _seenAt) = (control, true, double.NegativeInfinity);

    /// <summary>The control has only now come into sight, or means something else from now on.</summary>
    public void SeeAnew() => (_seenAt, _pressedAt) = (time.UnscaledElapsed, time.UnscaledElapsed);

    /// <summary>Whether the player has looked for what is there, or would lose nothing by it. It lights up only then.</summary>
    public bool Knows(SceneObject? part) => part.ControlOf() is not { Costs: true } price || _isSought || _hasPaid
        || price.SceneObject.GetComponent<Shortcut>() is { Action: Bindings.Submit };

    /// <summary>Whether a press there counts. Where there is no control, nothing is pressed by accident.</summary>
    public bool Means(SceneObject? part)
    {
        Meet(part, isLed: false);
        var (now, pressedAt) = (time.UnscaledElapsed, _pressedAt);

        // Also a press that reaches nothing while the screen is locked: a hand that hammers on pays once at most.
        _pressedAt = now;
        if (part.ControlOf() is not { } control)
        {
            return true;
        }

        var isMeant = now - _seenAt >= SecondsToSee && (!control.Costs || (Knows(part) && now - pressedAt >= SecondsToRest));
        if (isMeant)
        {
            (_isSought, _hasPaid) = (!isPointer, control.Costs);
        }

        return isMeant;
    }
}
