using Client.Core;
using Client.Ui.Sound;

namespace Client.Match.Sequence;

/// <summary>The referee's whistle of one match.</summary>
public sealed class GBWhistle : BaseSceneBehaviour<IMatchSequenceModuleInternal>
{
    public void PlayWhistle() => SceneObject.GetComponent<GBSound>()?.Play();
}
