using Client.Core;
using Client.Core.Controllers;
using Client.Match.Bridge;
using Client.Match.Presentation.Cameras;
using Client.Ui.Sound;

namespace Client.Match.Timer;

/// <summary>The clock of the match: it counts down, and its time is the time of the engine's board.</summary>
[RegisteredAs<IMatchTimerModule>]
public sealed class MatchTimerModule(BaseClient client)
    : BaseModule<MatchTimerData>(client), IMatchTimerModule, IMatchTimerModuleInternal, IMatchStateController, IMatchUIVisibilityController
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    [Neighbour] private readonly ISoundPlayerModule _sounds = null!;
    [Neighbour] private readonly IMatchTimerController _listeners = null!;
    private IMatchEndHandler? _endHandler;
    private bool _isWindowAway;

    public float ElapsedSeconds => _moduleData.TotalElapsedSeconds;

    public async Task Create(int duration, IMatchEndHandler endHandler)
    {
        _endHandler = endHandler;

        // It may have come back, or gone, while there was no view to hear of it.
        _isWindowAway = _client.Settings.Host.IsPaused;
        _moduleData.IsPaused = true;
        _moduleData.IsCompleted = false;
        _moduleData.CurrentElapsedSeconds = 0f;
        _moduleData.TotalElapsedSeconds = 0f;
        _moduleData.CurrentMatchDuration = duration;

        await _uiCamera.CreateScreen<GBMatchTimerModule>(MatchTimerData.TimerName, this);
        Broadcaster.Broadcast(new InitMatchTimerEvent(duration));

        // It comes with the rest of the interface.
        SetVisibility(false);
    }

    public void SetDuration(int duration)
    {
        _moduleData.CurrentMatchDuration = duration;
        _moduleData.CurrentElapsedSeconds = 0f;
        Broadcaster.Broadcast(new UpdateMatchTimerEvent(duration));
    }

    public void GoOnFrom(float elapsedSeconds)
    {
        _moduleData.CurrentElapsedSeconds = _moduleData.TotalElapsedSeconds = elapsedSeconds;
        Broadcaster.Broadcast(new InitMatchTimerEvent(ToSeconds(_moduleData.CurrentMatchDuration - elapsedSeconds)));
    }

    public void SetVisibility(bool isVisible) => Broadcaster.Broadcast(new SetTimerVisibilityEvent(isVisible));

    public void Pause()
    {
        _moduleData.IsPaused = true;
        _listeners.OnPaused();
    }

    public void Play()
    {
        _moduleData.IsPaused = false;
        _listeners.OnPlayed();
    }

    public void OnUpdate(float deltaTime)
    {
        if (_isWindowAway || _moduleData.IsPaused || _moduleData.IsCompleted)
        {
            return;
        }

        _moduleData.Tick += deltaTime;
        _moduleData.CurrentElapsedSeconds += deltaTime;
        _moduleData.TotalElapsedSeconds += deltaTime;
        var left = _moduleData.CurrentMatchDuration - _moduleData.CurrentElapsedSeconds;
        if (_moduleData.Tick >= 1f)
        {
            _moduleData.Tick = 0f;
            Broadcaster.Broadcast(new UpdateMatchTimerEvent(ToSeconds(left)));
        }

        if (left <= 0f)
        {
            _moduleData.IsCompleted = true;
            _endHandler?.EndMatch().Forget();
        }
    }

    /// <summary>Whether the match lets it run is another question, which may get another answer meanwhile.</summary>
    public void OnApplicationPause(bool isPaused) => _isWindowAway = isPaused;

    public void PlayCountdownSound(BaseSoundDesign countdownSound) => _sounds.Play(countdownSound);

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchCompleted)
        {
            Broadcaster.Broadcast(new MatchExitEvent());
        }

        return Task.CompletedTask;
    }

    public void OnShowMatchUI() => SetVisibility(true);

    public void OnHideMatchUI() => SetVisibility(false);

    private static int ToSeconds(float left) => (int)Math.Round((double)left);
}
