namespace Client.Match.Tutorial;

/// <summary>The life of a match that is a lesson: no kick-off, no clock and no score unless a chapter wants them, and no summary.</summary>
public interface ITutorialSequenceModule
{
    /// <summary>Puts everything on the pitch. The engine has been started already.</summary>
    Task CreateMatch();

    void StartMatch(bool isPlayingTutorial);

    /// <summary>Leaves an empty place for the next match.</summary>
    Task ExitMatch();
}
