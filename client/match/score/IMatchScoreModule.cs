namespace Client.Match.Score;

/// <summary>Shows the engine's score over the pitch.</summary>
public interface IMatchScoreModule
{
    /// <summary>Makes the score of a new match, hidden.</summary>
    Task Setup();

    void UpdateScore();

    /// <summary>Showing it also brings it up to date.</summary>
    void SetVisible(bool isVisible);

    /// <summary>Whether the score comes back with the rest of the match interface.</summary>
    void AllowToShow(bool isAllowed);
}

/// <summary>The view only listens.</summary>
public interface IMatchScoreModuleInternal;
