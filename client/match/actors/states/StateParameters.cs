namespace Client.Match.Actors.States;

/// <summary>How a kind of action looks and how long its parts last. Each state that needs it has its own kind.</summary>
public class StateParameters
{
    /// <summary>The effect on the button of a skill.</summary>
    public string SkillButtonEffect { get; init; } = string.Empty;

    /// <summary>The icon on the button of a skill.</summary>
    public string? SkillIcon { get; init; }

    /// <summary>How a skill looks that is not to look like the plain action.</summary>
    public ActionSkillTrigger SkillTrigger { get; init; }
}
