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
    /// Begins the lesson of that name; its later steps wait for what the player does. One that this player has been through, or that
    /// does not exist, ends at once. Whoever calls has told <see cref="Core.Controllers.ITutorialStateController.OnTutorialStart"/>.
    /// </summary>
    Task StartTutorial(string assetName);

    /// <summary>Tells a running lesson that something has happened. Without one, nobody listens.</summary>
    void Trigger(TutorialEventTriggerCondition condition);
}

public interface ITutorialModuleInternal
{
    event Action<TutorialSO>? OnTutorialStarted;

    event Action? OnTutorialEnded;

    event Action<TutorialEventsGroup>? OnEventGroupTriggered;

    /// <summary>A wait is over.</summary>
    void TriggerWaitEventsGroup(TutorialEventTriggerCondition condition);
}

public sealed record WaitForSecondsEvent(float Seconds);

public sealed record WaitForFramesEvent(float Frames);

/// <summary>The lesson is over, however it ended.</summary>
public sealed record TutorialEndEvent;
