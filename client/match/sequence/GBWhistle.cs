using Client.Core;
using Client.Match.Field;
using Client.Ui.Sound;

namespace Client.Match.Sequence;

/// <summary>The referee's whistle of one match.</summary>
public sealed class GBWhistle : BaseSceneBehaviour<IMatchSequenceModuleInternal>
{
    private GBSound _sound = null!;

    public void PlayWhistle() => _sound.Play();

    protected override void ManagedAwake()
    {
        _sound = SceneObject.GetComponent<GBSound>()!;
        SubscribeToEvent<ExitingMatchEvent>(_ => SceneObject.Destroy());
    }
}
