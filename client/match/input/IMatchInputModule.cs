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

    void AllowSkillsDisplay(bool isAllowed);
}
