using Client.Core;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Effects;

/// <summary>A place in a view at which an effect plays.</summary>
public sealed class GBVFXInvoker : BaseSelfInjectedSceneBehaviour<ISoundsAndVFXModuleInternal, ISoundsAndVFXModule>
{
    /// <summary>The effect's view.</summary>
    [ViewSetting]
    private readonly string _vfxController = string.Empty;

    [ViewSetting]
    private readonly bool _playOnEnable;

    private GBVFXController? _controller;

    [Operation]
    public void PlayVFX()
    {
        InitGB();
        _controller = _module.PlayVFX(_vfxController, SceneObject);
    }

    [Operation]
    public void StopVFX()
    {
        if (_controller.IsAlive())
        {
            _controller.Stop();
        }

        _controller = null;
    }

    protected override void OnEnable()
    {
        if (_playOnEnable)
        {
            PlayVFX();
        }
    }

    protected override void OnDisable()
    {
        if (_playOnEnable)
        {
            StopVFX();
        }
    }
}
