using Client.Ui.Sound;
using Scene;
using Scene.Animation;

namespace Client.Match.Actors;

/// <summary>Lets something flash in a colour. A new flash takes the place of the one before.</summary>
internal sealed class TintFlash(World world, Action<Color> setColor, Action<float> setIntensity, Action<BaseSoundDesign> playSound)
{
    private TweenSequence? _running;

    public void Start(TintColorFlashData data)
    {
        Stop();
        setColor(data.Color);
        Play(data);
        _running?.StartNow(world.Time);

        // Not part of the flash: what was heard to begin is heard to its end.
        if (data.SoundToPlay is { } sound)
        {
            world.Tweens.Delay(data.SoundDelay, () => playSound(sound));
        }
    }

    public void Stop()
    {
        if (_running is not null)
        {
            _running.Kill();
            _running = null;
            setIntensity(0f);
        }
    }

    private void Play(TintColorFlashData data)
    {
        _running = world.Tweens.Sequence();
        for (var cycle = data.Loop ? 1 : data.NoOfCycles; cycle > 0; cycle--)
        {
            _running
                .Append(world.Tweens.Value(0f, 1f, data.ShowTintDuration, setIntensity).With(data.ShowTintCurve))
                .Append(world.Tweens.Value(1f, 0f, data.HideTintDuration, setIntensity).With(data.HideTintCurve));
        }

        _running.Call(data.Loop ? () => Play(data) : Stop);
    }
}
