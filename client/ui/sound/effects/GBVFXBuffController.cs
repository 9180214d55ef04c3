/*
 * Remembers which buff it was last played for and goes back to the pool when a stop event names
 * that same buff.
 */
namespace Client.Ui.Sound.Effects;

/// <summary>Shows that an athlete is stronger or weaker, and ends with that.</summary>
public sealed class GBVFXBuffController : GBVFXController
{
    private string? _vfxId;
    private string? _quimboId;
    private string? _effectId;

    public override void Play(PlaySoundVFXAtEvent e)
    {
        (_vfxId, _quimboId, _effectId) = (e.Name, e.QuimboId, e.EffectId);
        base.Play(e);
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<StopVFXEvent>(e =>
        {
            // All three must match, so the same view shown for another athlete stays. Return skips
            // the release delay that Stop would wait for.
            if ((e.VFXId, e.QuimboId, e.EffectId) == (_vfxId, _quimboId, _effectId))
            {
                Return();
            }
        });
    }
}
