namespace Client.Match;

/// <summary>The controls of the input panel.</summary>
public enum InputButtonType
{
    Move = 0,
    Pass = 1,
    Kick = 2,
    Lob = 3,
    Tackle = 4,
    Switch = 5,
    SkillButtonOffensive = 6,
    SkillButtonDefensive = 7,
    Sprint = 8,
    SlidingTackle = 9,
}
