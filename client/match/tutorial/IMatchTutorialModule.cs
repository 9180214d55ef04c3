using Client.Match.Timer;

namespace Client.Match.Tutorial;

/// <summary>A match that is a lesson. It also ends when its clock does.</summary>
public interface IMatchTutorialModule : IMatchEndHandler
{
    /// <summary>Plays the script in place of the match that the server has set up. Ends when the first chapter has begun.</summary>
    Task StartTutorialFromJson(string script);

    /// <summary>Whether athletes may do that in the current chapter.</summary>
    bool IsStateAllowed(ActionState state);
}
