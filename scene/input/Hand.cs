using Scene.Objects;
using Scene.Time;
using Scene.Widgets;

namespace Scene.Input;

/// <summary>
/// Decides what a press means. The mouse is one hand, Enter with its pad button another, and each has one control before it.
/// <list type="bullet">
/// <item>Where the player has led the hand, by moving the mouse or with an arrow, a press counts at once. What came there by itself has to be
/// seen first.</item>
/// <item>A decision, such as a price, needs more. Presses that follow one another quickly are a row, and a row decides once, and only about
/// what was there when it began. What the whole screen is for, such as "Play", also counts for whoever insists.</item>
/// <item>Nobody has chosen what only comes to where something else was pressed, as the next price in a list does when the first one goes. The
/// hand has to be led before it decides about that.</item>
/// </list>
/// All other keys always count. What a gamepad's buttons mean after a match, <see cref="PadPlay"/> decides first.
/// </summary>
/// <param name="time">The world's.</param>
/// <param name="isPointer">Whether it stays where it was left. Enter goes with the focus, and the player sees where that is.</param>
internal sealed class Hand(GameTime time, bool isPointer)
{
    private const double SecondsToSee = 0.35;
    private const double SecondsToRest = 0.6;
    private const double SecondsToInsist = 1.5;

    // What is before the hand, also while it has vanished for a moment: when it comes back, it is still the same.
    private Selectable? _control;
    private double _seenAt;

    // It has come there by itself, or was decided about, since the row of presses began.
    private bool _isNew;
    private double _lastPressAt = double.NegativeInfinity;

    // What counted last, until the hand is led elsewhere.
    private Selectable? _pressed;

    /// <summary>The last press has reached nothing, as while the screen is locked.</summary>
    public bool HasMissed { get; private set; }

    /// <summary>Something lies before the hand: a control or a part of one.</summary>
    /// <returns>Whether it is another control than before.</returns>
    public bool Meet(SceneObject? part, bool isLed)
    {
        var control = part.ControlOf();
        if (isLed && control != _pressed)
        {
            // Also where nothing is yet: whoever knows the place of a button waits there.
            _pressed = null;
        }

        if (control is null || control == _control)
        {
            return false;
        }

        (_control, _seenAt, _isNew) = (control, isLed ? double.NegativeInfinity : time.UnscaledElapsed, !isLed);
        return true;
    }

    /// <summary>The control has come in the place of the one that was pressed: whoever presses on means it, too.</summary>
    public void GoOnWith(Selectable control) =>
        (_control, _seenAt, _isNew, HasMissed) = (control, double.NegativeInfinity, false, false);

    /// <summary>The last press was none: it has moved the list around the control.</summary>
    public void TakeBack() => _pressed = null;

    /// <summary>The control has only now come into sight, or means something else from now on: it was not there when the row began.</summary>
    public void SeeAnew() => (_seenAt, _isNew) = (time.UnscaledElapsed, true);

    /// <summary>Whether a press there can count. Only then it lights up, or shows that it has the focus.</summary>
    public bool Knows(SceneObject? part) =>
        part.ControlOf() is not { IsDecision: true } control || IsWhatItIsFor(control) || !HasMovedUp(control);

    /// <summary>Whether a press there counts. Where there is no control, nothing is pressed by accident.</summary>
    public bool Means(SceneObject? part)
    {
        Meet(part, isLed: false);
        var (now, control) = (time.UnscaledElapsed, part.ControlOf());
        HasMissed = control is null;

        // While the screen is locked for what was decided, no other row begins.
        _isNew &= now - _lastPressAt < SecondsToRest || (HasMissed && _pressed is { IsDecision: true });
        _lastPressAt = now;
        if (control is null)
        {
            return true;
        }

        var seconds = now - _seenAt;
        var isMeant = seconds >= SecondsToSee
            && (!control.IsDecision || (!_isNew && Knows(part)) || (IsWhatItIsFor(control) && seconds >= SecondsToInsist));
        if (isMeant)
        {
            _pressed = control;
            if (control.IsDecision)
            {
                // To decide once more takes another row.
                SeeAnew();
            }
        }

        return isMeant;
    }

    private static bool IsWhatItIsFor(Selectable control) => control.SceneObject.GetComponent<Shortcut>() is { Action: Bindings.Submit };

    /// <summary>After a decision, that is the next one in the same list; under a mouse also whatever comes after something free.</summary>
    private bool HasMovedUp(Selectable control) => _pressed is { } pressed && pressed != control
        && (pressed.IsDecision ? pressed.ListOf() is { } list && list == control.ListOf() : isPointer);
}
