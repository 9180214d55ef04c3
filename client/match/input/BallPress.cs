using System.Numerics;
using Client.Core;
using Client.Match.Input.Controls;

namespace Client.Match.Input;

/// <summary>
/// A pass or shot from key down to key up: how long it was held says how far the ball goes. A button held until the bar is full plays the
/// ball by itself, and letting it go then means nothing any more.
/// </summary>
internal sealed class BallPress(IMatchInputModuleInternal module, Broadcaster panel, Func<Vector2> stick)
{
    private InputButtonType _button;
    private Direction _lastDirection;
    private bool _isDone = true;
    private float _seconds;

    public void Start(InputButtonType button)
    {
        _isDone = false;
        _button = button;
        _lastDirection = Direction.Center;
        if (module.ShouldStartIntensity(button))
        {
            panel.Broadcast(new StartIntensityEvent(module.CanShowSlider(button), module.GetMaxIntensity(button)));
        }
    }

    /// <summary>Passes and lobs are measured apart.</summary>
    public void TurnTo(Direction direction)
    {
        if ((_lastDirection, direction) is (Direction.Center, Direction.Up) or (Direction.Up, Direction.Center))
        {
            panel.Broadcast(new ResetIntensityEvent());
        }

        _lastDirection = direction;
    }

    public void Stop()
    {
        var request = new GetIntensityDurationEvent();
        panel.Broadcast(request);
        _seconds = request.Duration;
        panel.Broadcast(new StopIntensityEvent());
    }

    public void Execute(InputButtonType button, Direction direction)
    {
        panel.Broadcast(new StopIntensityEvent());
        if (!_isDone)
        {
            _isDone = true;
            Play(button, direction, _seconds);
        }
    }

    /// <summary>The bar is full.</summary>
    public void ExecuteNow(Direction direction)
    {
        panel.Broadcast(new StopIntensityEvent());
        if (!_isDone)
        {
            _isDone = true;
            Play(_button, direction, module.GetMaxIntensity(_button));
        }
    }

    /// <summary>The ball is gone: what was held has lost its meaning.</summary>
    public void Cancel()
    {
        if (!_isDone)
        {
            _isDone = true;
            panel.Broadcast(new StopIntensityEvent());
        }
    }

    private void Play(InputButtonType button, Direction direction, float seconds)
    {
        if (button == InputButtonType.Kick)
        {
            module.KickClicked(seconds, stick());
        }
        else if (direction == Direction.Center)
        {
            module.PassClicked(seconds, stick());
        }
        else
        {
            module.LobClicked(seconds, stick());
        }
    }
}
