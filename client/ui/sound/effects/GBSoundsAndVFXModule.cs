/*
 * Answers the module's effect events from a pool that it creates when it wakes. A request by name
 * takes an effect out and announces it in a TransferVFXEvent; a request with a place also plays it
 * there.
 */
using Client.Core;
using Client.Core.Assets;
using Scene.Views;

namespace Client.Ui.Sound.Effects;

/// <summary>Keeps the idle effects below itself and takes out the one that is to play.</summary>
public sealed class GBSoundsAndVFXModule : BaseSceneBehaviour<ISoundsAndVFXModuleInternal>
{
    private const int WarmCopies = 2;

    private VFXPoolManager _vfxPoolManager = null!;

    protected override void ManagedAwake()
    {
        _vfxPoolManager = new VFXPoolManager(_module.AssetService, SceneObject);
        SubscribeToEvent<SetupSoundVFXEvent>(e => WarmUp(e.Name));
        SubscribeToEvent<PlaySoundVFXEvent>(e =>
        {
            if (e.Type == SoundVFXType.VFX)
            {
                _broadcaster.Broadcast(new TransferVFXEvent(e.Name, Take(e.Name)));
            }
        });
        SubscribeToEvent<PlaySoundVFXAtEvent>(e =>
        {
            var effect = Take(e.Name);
            // The effect is announced before it plays, so listeners get it ahead of its first
            // particles.
            _broadcaster.Broadcast(new TransferVFXEvent(e.Name, effect));
            effect.Play(e);
        });
    }

    private void WarmUp(string name)
    {
        // Warming up skips a view that cannot be loaded, whereas Take asks for it with Need.
        if (World.Views.Assets.Load<ViewTemplate>(name) is { } template)
        {
            _vfxPoolManager.WarmUpItem<GBVFXController>(template, WarmCopies);
        }
    }

    private GBVFXController Take(string name)
    {
        var effect = _vfxPoolManager.GetItem<GBVFXController>(World.Views.Assets.Need<ViewTemplate>(name))!;
        // Return unbinds an effect on its way back, so each one taken out must be bound again
        // before Play uses its module.
        effect.Initialize(_genericModule);
        return effect;
    }
}
