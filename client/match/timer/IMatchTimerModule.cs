namespace Client.Match.Timer;

public interface IMatchTimerModule
{
    Task Create(int duration, IMatchEndHandler endHandler);

    /// <summary>A new countdown within the same match.</summary>
    void SetDuration(int duration);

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
