using System.Numerics;
using Client.Core;
using Client.Core.Assets;
using Client.Ui.Sound;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Effects;

/// <summary>Keeps the idle effects below itself and puts each one where it is to play.</summary>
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
        if (World.Views.Assets.Load<ViewTemplate>(e.Name) is { } template && _vfxPoolManager.GetItem<GBVFXController>(template) is { } effect)
        {
            effect.Initialize(_genericModule);
            Place(effect.SceneObject, e);
            effect.Play(e);
            e.Controller = effect;
        }
    }

    private static void Place(SceneObject effect, PlaySoundVFXAtEvent e)
    {
        var place = e.AtTransform is { IsDestroyed: false } alive ? alive : null;
        effect.SetParent(place, keepWorldPose: false);
        effect.Transform.LocalPosition = place is null ? e.AtPosition + e.PositionOffset : e.PositionOffset;
        effect.Transform.LocalRotation = Turn.Euler(e.RotationOffset);
        if (!e.AttachToTransform)
        {
            effect.SetParent(null);
        }

        effect.Transform.LocalScale = Vector3.One;
    }
}
