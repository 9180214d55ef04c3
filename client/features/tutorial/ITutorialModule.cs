namespace Client.Features.Tutorial;

/// <summary>Plays the lessons that lead a new player through the game.</summary>
public interface ITutorialModule
{
    /// <summary>Whether the screen of an athlete may open now.</summary>
    bool CanOpenAthleteScreen { get; }

    /// <summary>Whether loading screens may come and go now.</summary>
    bool CanShowLoading { get; }

    bool IsPlayingTutorial { get; }

    /// <summary>
    /// Begins the lesson of that name in place of any other; its later steps wait for what the player does. One that does not exist ends
    /// at once.
    /// </summary>
    Task StartTutorial(string assetName);

    /// <summary>Tells a running lesson that something has happened. Without one, this does nothing.</summary>
    void Trigger(TutorialEventTriggerCondition condition);
}

public interface ITutorialModuleInternal
{
    event Action<TutorialSO>? OnTutorialStarted;

    /// <summary>However it has ended.</summary>
    event Action? OnTutorialEnded;

    /// <summary>Its moment has come, and its events are about to happen.</summary>
    event Action<TutorialEventsGroup>? OnEventGroupTriggered;

    /// <summary>A wait is over.</summary>
    void TriggerWaitEventsGroup(TutorialEventTriggerCondition condition);
}
