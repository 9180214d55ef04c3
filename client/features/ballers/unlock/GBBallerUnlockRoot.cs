using Client.Core;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Ballers.Unlock;

/// <summary>Where the cards of new athletes stand, over whatever has paid for them.</summary>
public sealed class GBBallerUnlockRoot : BaseSceneBehaviour<IBallerUnlockModuleInternal>
{
    [ViewPart] private readonly SceneObject _progressionRoot = null!;

    protected override void ManagedAwake() => SubscribeToEvent<ShowAthleteUnlockProgressEvent>(
        e => e.UnlockProgression.SceneObject.SetParent(_progressionRoot, keepWorldPose: false));
}
