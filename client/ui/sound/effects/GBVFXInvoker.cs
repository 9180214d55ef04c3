using Client.Core;
using Client.Match.Teams;
using Scene.Animation;
using Scene.Objects;

namespace Client.Ui.Sound.Effects;

/// <summary>A place in a view at which an effect plays.</summary>
public sealed class GBVFXInvoker : BaseSelfInjectedSceneBehaviour<ISoundsAndVFXModuleInternal, ISoundsAndVFXModule>
{
    private GBVFXController? _controller;
    private bool _waitForPlay;

    /// <summary>The effect's view.</summary>
    public string Effect { get; set; } = string.Empty;

    /// <summary>Of whom it tells, for effects that take a team's colours.</summary>
    public TeamColorData? Colors { get; set; }

    /// <summary>Plays whenever the place is shown again, and ends when it is hidden.</summary>
    public bool PlayOnEnable { get; set; }

    /// <summary>Plays also when the place is shown for the first time.</summary>
    public bool Started { get; set; }

    /// <summary>Null once the effect has ended: its controller may be playing at another place by now.</summary>
    private GBVFXController? Playing => _controller.IsAlive() && _controller.SceneObject.Parent == SceneObject ? _controller : null;

    [Operation]
    public void PlayVFX()
    {
        if (InitGB())
        {
            // The effect comes within the call, or with the next one of its kind.
            _waitForPlay = true;
            _module.PlayVFX(Effect);
        }
    }

    [Operation]
    public void StopVFX()
    {
        Playing?.Stop();
        _controller = null;
    }

    protected override void ManagedAwake()
    {
        if (Effect.Length > 0)
        {
            _module.SetupVFX(Effect);
        }

        SubscribeToEvent<TransferVFXEvent>(e =>
        {
            if (_waitForPlay && e.VFXName == Effect)
            {
                _waitForPlay = false;
                _controller = e.Controller;
                _controller.Play(new PlaySoundVFXAtEvent(Effect)
                {
                    AtTransform = SceneObject,
                    AttachToTransform = true,
                    ColorData = Colors,
                });
            }
        });
    }

    protected override void OnEnable()
    {
        if (PlayOnEnable && Started)
        {
            PlayVFX();
        }
    }

    protected override void Start() => Started = true;

    protected override void OnDisable()
    {
        if (PlayOnEnable && Started)
        {
            // Hidden along with its place it has nothing to wait for.
            Playing?.Return();
            _controller = null;
        }
    }
}
