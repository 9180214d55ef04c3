/*
 * Flashes the ball's mesh in a colour, with sound. ManagedAwake builds the flash around the Prop
 * among the children; before that, or without a Prop, starting and stopping do nothing.
 */
using Client.Core;
using Client.Ui.Sound;
using Scene.Rendering;

namespace Client.Match.Actors.Ball;

/// <summary>Lets the ball flash in a colour during a flight.</summary>
public sealed class GBBallTintComponent : BaseSelfInjectedSceneBehaviour<ISoundPlayerModuleInternal, ISoundPlayerModule>
{
    private TintFlash? _flash;

    public void StartBallFlashTint(TintColorFlashData? data)
    {
        if (data is not null)
        {
            _flash?.Start(data);
        }
    }

    public void DisableBallTint() => _flash?.Stop();

    protected override void ManagedAwake()
    {
        if (SceneObject.GetComponentInChildren<Prop>(includeInactive: true) is { } mesh)
        {
            var player = (ISoundPlayerModule)_genericModule;
            // The flash reaches mesh and sound player only through these three delegates.
            _flash = new TintFlash(World, color => mesh.Tint = color, intensity => mesh.TintIntensity = intensity, player.Play);
        }
    }

    /// <summary>
    /// Stops a flash that is still running at cleanup.
    /// </summary>
    protected override void ManagedCleanup() => DisableBallTint();
}
