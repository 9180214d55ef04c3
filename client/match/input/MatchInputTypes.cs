namespace Client.Match.Input;

/// <summary>Which set of buttons the user needs.</summary>
public enum MatchInputState
{
    None = 0,
    Offence = 1,
    Defense = 2,
}

/// <summary>How a hint points to a button.</summary>
public enum ButtonHighlightType
{
    None = 0,
    Blink = 1,
    Finger = 2,
}
