using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Sound;

/// <summary>Plays the sound beside it when their object comes, and stops it when the object goes.</summary>
public sealed class SoundActivator : Component
{
    [ViewPart] private readonly GBBaseSound _sound = null!;
    [ViewSetting] private readonly bool _playOnAwake;
    [ViewSetting] private readonly bool _playOnEnable;
    [ViewSetting] private readonly bool _stopOnDisable;
    [ViewSetting] private readonly bool _stopOnDestroy;

    protected override void Awake() => Play(_playOnAwake);

    protected override void OnEnable() => Play(_playOnEnable);

    protected override void OnDisable() => Stop(_stopOnDisable);

    protected override void OnDestroy() => Stop(_stopOnDestroy);

    private void Play(bool isWanted)
    {
        if (isWanted)
        {
            _sound.Play();
        }
    }

    private void Stop(bool isWanted)
    {
        if (isWanted)
        {
            _sound.Stop();
        }
    }
}

/// <summary>Plays one of its sounds by number, for animations, which can pass no name.</summary>
public sealed class SoundAnimationActivator : Component
{
    /// <summary>The names of sounds in the content.</summary>
    [ViewSetting] private readonly string _sounds = string.Empty;

    /// <summary>A number without a sound plays nothing.</summary>
    [Operation]
    public void PlaySound(int index) => InterfaceSound.Play(_sounds.Split(' ').ElementAtOrDefault(index));
}
