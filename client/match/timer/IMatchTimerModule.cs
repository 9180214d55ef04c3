using Client.Ui.Sound;

namespace Client.Match.Timer;

public interface IMatchTimerModule
{
    Task Create(int duration, IMatchEndHandler endHandler);

    /// <summary>A new countdown within the same match.</summary>
    void SetDuration(int duration);

    /// <summary>For a match of which a part has been played already.</summary>
    void GoOnFrom(float elapsedSeconds);

    void SetVisibility(bool isVisible);

    void Pause();

    void Play();

    float ElapsedSeconds { get; }
}

/// <summary>Told once when the clock of a match reaches zero.</summary>
public interface IMatchEndHandler
{
    Task EndMatch();
}

/// <summary>What the view calls.</summary>
public interface IMatchTimerModuleInternal
{
    void OnUpdate(float deltaTime);

    void OnApplicationPause(bool isPaused);

    void PlayCountdownSound(BaseSoundDesign countdownSound);
}
