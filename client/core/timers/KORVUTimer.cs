namespace Client.Core.Timers;

/// <summary>A countdown that can be paused, moved and stopped. It runs late rather than early.</summary>
public sealed class KORVUTimer
{
    private const int PausePollMilliseconds = 5;

    private static readonly TimeSpan Step = TimeSpan.FromMilliseconds(50);

    private readonly TimeProvider _time;
    private readonly CancellationTokenSource _cts = new();
    private Action<float>? _onUpdate;
    private Action? _onComplete;

    public KORVUTimer(float timerDuration, TimeProvider time)
    {
        Duration = timerDuration;
        _time = time;
        Run().Forget();
    }

    public float Duration { get; }

    public float ElapsedTime { get; set; }

    public bool IsPaused { get; private set; }

    public void Subscribe(Action<float>? onUpdate = null, Action? onComplete = null)
    {
        _onUpdate += onUpdate;
        _onComplete += onComplete;
    }

    public void Unsubscribe(Action<float>? onUpdate = null, Action? onComplete = null)
    {
        _onUpdate -= onUpdate;
        _onComplete -= onComplete;
    }

    public void PauseTimer() => IsPaused = true;

    public void ResumeTimer() => IsPaused = false;

    /// <param name="complete">Whether the listeners hear of the end.</param>
    public void StopTimer(bool complete)
    {
        if (complete)
        {
            _onComplete?.Invoke();
        }

        _cts.Cancel();
        _onUpdate = null;
        _onComplete = null;
    }

    private async Task Run()
    {
        while (ElapsedTime < Duration)
        {
            await Task.Delay(Step, _time, _cts.Token);
            await TaskUtils.WaitWhile(() => IsPaused, _time, PausePollMilliseconds, _cts.Token);
            ElapsedTime += (float)Step.TotalSeconds;
            _onUpdate?.Invoke(ElapsedTime);
        }

        _onComplete?.Invoke();
    }
}
