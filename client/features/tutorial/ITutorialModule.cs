namespace Client.Features.Tutorial;

/// <summary>Plays the lessons that lead a new player through the game.</summary>
public interface ITutorialModule
{
    /// <summary>Whether the screen of an athlete may open now.</summary>
    bool CanOpenAthleteScreen { get; }

    /// <summary>Whether loading screens may come and go now.</summary>
    bool CanShowLoading { get; }

    bool IsPlayingTutorial { get; }

    Task StartTutorial(string assetName);

    /// <summary>Tells a running lesson that something has happened. Without one, nobody listens.</summary>
    void Trigger(TutorialEventTriggerCondition condition);
}
