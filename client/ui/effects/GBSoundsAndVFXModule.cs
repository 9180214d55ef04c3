/*
 * Answers two events through one VFXPoolManager, made on awake over its own scene object. A setup
 * event warms up copies of the named effect; a play event takes one out, initialises it and plays
 * it.
 */
using Client.Core;
using Client.Core.Assets;
using Client.Ui.Sound;
using Scene.Views;

namespace Client.Ui.Effects;

/// <summary>Keeps the idle effects below itself and takes out the one that is to play.</summary>
public sealed class GBSoundsAndVFXModule : BaseSceneBehaviour<ISoundsAndVFXModuleInternal>
{
    private const int WarmCopies = 2;

    private VFXPoolManager _vfxPoolManager = null!;

    /// <summary>Forgets the idle effects.</summary>
    public void Clear() => _vfxPoolManager.Clear();

    protected override void ManagedAwake()
    {
        _vfxPoolManager = new VFXPoolManager(_module.AssetService, SceneObject);
        SubscribeToEvent<SetupSoundVFXEvent>(e => WarmUp(e.Name));
        SubscribeToEvent<PlaySoundVFXAtEvent>(Play);
    }

    private void WarmUp(string name)
    {
        if (World.Views.Assets.Load<ViewTemplate>(name) is { } template)
        {
            _vfxPoolManager.WarmUpItem<GBVFXController>(template, WarmCopies);
        }
    }

    private void Play(PlaySoundVFXAtEvent e)
    {
        // If the template does not load or the pool gives nothing, no effect plays and the event's
        // Controller is left untouched.
        if (World.Views.Assets.Load<ViewTemplate>(e.Name) is { } template
            && _vfxPoolManager.GetItem<GBVFXController>(template) is { } effect)
        {
            effect.Initialize(_genericModule);
            effect.Play(e);
            // The event also carries the answer: whoever sent it can read here which effect is
            // playing, and stop it later.
            e.Controller = effect;
        }
    }
}
