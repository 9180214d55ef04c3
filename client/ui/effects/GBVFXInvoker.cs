/*
 * Plays the effect named by Effect at its own scene object, and keeps the controller so that
 * StopVFX can stop that very one.
 */
using Client.Core;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Objects;

namespace Client.Ui.Effects;

/// <summary>A place in a view at which an effect plays.</summary>
public sealed class GBVFXInvoker : BaseSelfInjectedSceneBehaviour<ISoundsAndVFXModuleInternal, ISoundsAndVFXModule>
{
    private GBVFXController? _controller;

    /// <summary>The effect's view.</summary>
    public string Effect { get; set; } = string.Empty;

    [Operation]
    public void PlayVFX()
    {
        InitGB();
        _controller = _module.PlayVFX(Effect, SceneObject);
    }

    [Operation]
    public void StopVFX()
    {
        if (_controller.IsAlive())
        {
            _controller.Stop();
        }

        // Controllers are pooled: if this one were kept, a later StopVFX could stop it while it
        // plays for somebody else.
        _controller = null;
    }
}
