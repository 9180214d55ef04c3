namespace Client.Match.Input;

/// <summary>The controls of a match, as the rest of the match sees them.</summary>
public interface IMatchInputModule
{
    Task Setup();

    void SetButtonEnabled(InputButtonType button, bool isEnabled, bool isImmediate);

    void SetAllButtonsEnabled(bool areEnabled, bool isImmediate);

    void SetState(MatchInputState state);

    void SetButtonHighlight(InputButtonType button, ButtonHighlightType highlight);

    void SetAllHighlights(ButtonHighlightType highlight);

    void SetVisibility(bool isVisible);

    bool IsSprinting();

    /// <summary>How long the user has been holding pass or shot by now; 0 while it is not held.</summary>
    float GetPressSeconds(InputButtonType button);

    void AllowSkillsDisplay(bool isAllowed);
}
