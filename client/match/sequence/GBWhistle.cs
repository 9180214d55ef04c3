using Client.Core;
using Client.Match.Field;
using Client.Ui.Sound;

namespace Client.Match.Sequence;

/// <summary>The referee's whistle of one match.</summary>
public sealed class GBWhistle : BaseSceneBehaviour<IMatchSequenceModuleInternal>
{
    public void PlayWhistle() => SceneObject.GetComponent<GBSound>()?.Play();

    protected override void ManagedAwake() => SubscribeToEvent<ExitingMatchEvent>(_ => SceneObject.Destroy());
}
