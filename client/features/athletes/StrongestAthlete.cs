using Client.Core;

namespace Client.Features.Athletes;

/// <summary>The player's strongest athlete stands in the frame that has this behaviour, as soon as the frame is seen.</summary>
public sealed class StrongestAthlete : BaseSelfInjectedSceneBehaviour<IAthleteUIRendererModuleInternal, IAthleteUIRendererModule>
{
    // Not earlier: a card that shows something else hides its frame right after it was made.
    protected override void Start()
    {
        if (IsInitialized)
        {
            _module.ShowStrongestAthlete(SceneObject.InstanceId).Forget();
        }
    }
}
