using Scene.Objects;
using Scene.Time;
using Scene.Widgets;

namespace Scene.Input;

/// <summary>
/// Decides what a press means. The mouse is one hand, Enter with its pad button another, and each has one control before it. Where the
/// player has led the hand, by moving the mouse or with an arrow, a press counts at once. What came there by itself has to be seen first.
/// Presses that follow one another quickly are a row, and a row is one decision: it pays once, and only for what was there when it began.
/// What the whole screen is for, such as "Play", counts for whoever insists. All other keys always count.
/// </summary>
/// <param name="time">The world's.</param>
/// <param name="isPointer">
/// Enter shows by its line what it presses, while a mouse lies where it was left: once it has pressed something free, it has to move before it
/// pays, but for what the whole screen is for.
/// </param>
internal sealed class Hand(GameTime time, bool isPointer)
{
    private const double SecondsToSee = 0.35;
    private const double SecondsToRest = 0.6;
    private const double SecondsToInsist = 1.5;

    // What is before the hand, also while it has vanished for a moment: when it comes back, it is still the same.
    private Selectable? _control;
    private double _seenAt;
    private double _rowBeganAt;
    private double _pressedAt = double.NegativeInfinity;
    private bool _isSought = !isPointer;

    /// <summary>The last press has reached nothing, as while the screen is locked.</summary>
    public bool HasMissed { get; private set; }

    /// <summary>Something lies before the hand: a control or a part of one.</summary>
    public void Meet(SceneObject? part, bool isLed)
    {
        // Also where nothing is yet: whoever knows the place of a button waits there.
        _isSought |= isLed;
        if (part.ControlOf() is { } control && control != _control)
        {
            (_control, _seenAt) = (control, isLed ? double.NegativeInfinity : time.UnscaledElapsed);
        }
    }

    /// <summary>The control has come in the place of the one that was pressed: whoever presses on means it, too.</summary>
    public void GoOnWith(Selectable control) => (_control, _seenAt, HasMissed) = (control, double.NegativeInfinity, false);

    /// <summary>The control has only now come into sight, or means something else from now on: it was not there when the row began.</summary>
    public void SeeAnew() => (_seenAt, _rowBeganAt) = (time.UnscaledElapsed, double.NegativeInfinity);

    /// <summary>Whether the player has looked for what is there, or would lose nothing by it. It lights up only then.</summary>
    public bool Knows(SceneObject? part) => part.ControlOf() is not { Costs: true } price || _isSought || IsWhatItIsFor(price);

    /// <summary>Whether a press there counts. Where there is no control, nothing is pressed by accident.</summary>
    public bool Means(SceneObject? part)
    {
        Meet(part, isLed: false);
        var now = time.UnscaledElapsed;

        // Also a press that reaches nothing while the screen is locked goes on with the row.
        (_rowBeganAt, _pressedAt) = (now - _pressedAt < SecondsToRest ? _rowBeganAt : now, now);
        var control = part.ControlOf();
        HasMissed = control is null;
        if (control is null)
        {
            return true;
        }

        var seconds = now - _seenAt;
        var isMeant = !control.Costs || _seenAt <= _rowBeganAt
            ? Knows(part) && seconds >= SecondsToSee
            : IsWhatItIsFor(control) && seconds >= SecondsToInsist;
        if (isMeant && control.Costs)
        {
            // To pay once more is another decision.
            SeeAnew();
        }
        else if (isMeant)
        {
            (_rowBeganAt, _isSought) = (double.NegativeInfinity, !isPointer);
        }

        return isMeant;
    }

    private static bool IsWhatItIsFor(Selectable control) => control.SceneObject.GetComponent<Shortcut>() is { Action: Bindings.Submit };
}
