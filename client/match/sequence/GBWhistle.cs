using Client.Core;
using Client.Ui.Sound;
using Scene.Views;

namespace Client.Match.Sequence;

/// <summary>The referee's whistle of one match.</summary>
public sealed class GBWhistle : BaseSceneBehaviour<IMatchSequenceModuleInternal>
{
    [ViewSetting] private readonly string _endSound = "whistle-end";

    public void PlayWhistle() => SceneObject.GetComponent<GBSound>()?.Play();

    public void PlayEnd() => InterfaceSound.Play(_endSound);
}
