namespace Client.Match.Presentation.Celebration;

/// <summary>The moment after the last whistle.</summary>
public interface IMatchEndCelebrationModule
{
    /// <summary>Ends when everybody has celebrated, or the player has had enough.</summary>
    Task PlayMatchEnd();

    /// <summary>Ends the confetti and the music, which outlast the celebration.</summary>
    void CleanUp();
}

public interface IMatchEndCelebrationModuleInternal
{
    void Skip();
}
