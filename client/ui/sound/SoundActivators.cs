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

/// <summary>Lets an animation, or whatever else calls by name, play any sound of the content.</summary>
public sealed class SoundAnimationActivator : Component
{
    [Operation]
    public void PlaySound(string clip) => InterfaceSound.Play(clip);
}
