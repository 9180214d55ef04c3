using Client.Core;
using Client.Match.Bridge;

namespace Client.Match.Selection;

/// <summary>Keeps the mark of the next athlete up to date during a match.</summary>
public sealed class GBSelectionUpdateTicker : BaseSceneBehaviour<IMatchSelectionModuleInternal>
{
    protected override void ManagedAwake() => SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());

    protected override void Update() => _module.UpdateNextSwitchTarget();
}
