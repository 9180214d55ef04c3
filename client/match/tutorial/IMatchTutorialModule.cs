namespace Client.Match.Tutorial;

/// <summary>A match that is a lesson.</summary>
public interface IMatchTutorialModule
{
    /// <summary>Whether athletes may do that in the current chapter.</summary>
    bool IsStateAllowed(ActionState state);
}
