namespace Client.Match.Input;

public sealed record SetAllButtonsEnabledEvent(bool IsEnabled, bool IsImmediate);

public sealed record SetButtonEnabledEvent(InputButtonType Type, bool IsEnabled, bool IsImmediate);

/// <param name="State">Which buttons the user needs.</param>
/// <param name="AreActionButtonsShown">Not while the ball is on its way between two of the user's athletes.</param>
/// <param name="IsKickOffState">Play is about to begin or to go on.</param>
public sealed record SetInputPanelEvent(MatchInputState State, bool AreActionButtonsShown, bool IsKickOffState);

public sealed record SetInputPanelVisibilityEvent(bool IsVisible);

public sealed record SetInputHighlightEvent(InputButtonType Button, ButtonHighlightType Highlight);

/// <summary>Asks the panel whether the user wants to sprint.</summary>
public sealed class GetIsSprintingEvent
{
    public bool Result { get; set; }
}
