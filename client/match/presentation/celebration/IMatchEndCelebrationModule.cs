namespace Client.Match.Presentation.Celebration;

/// <summary>The moment after the last whistle.</summary>
public interface IMatchEndCelebrationModule
{
    /// <summary>Ends when the athletes have celebrated, or the player has skipped it.</summary>
    Task PlayMatchEnd();

    /// <summary>Ends the confetti and the music, which outlast the celebration.</summary>
    void CleanUp();
}

public interface IMatchEndCelebrationModuleInternal
{
    void Skip();
}
