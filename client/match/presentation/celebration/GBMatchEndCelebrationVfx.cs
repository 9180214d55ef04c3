using Client.Core;
using Client.Match.Teams;
using Scene;
using Scene.Rendering;

namespace Client.Match.Presentation.Celebration;

/// <summary>Paper rains on the pitch, in the winners' colours.</summary>
public sealed class GBMatchEndCelebrationVfx : BaseSceneBehaviour<IMatchEndCelebrationModuleInternal>
{
    /// <summary>Paper of all colours.</summary>
    public void ShowTie() => Play(colors: null);

    public void Show(TeamColorData winner) => Play(winner.SequenceColors);

    protected override void ManagedAwake() => SubscribeToEvent<RemoveCelebrationVfxEvent>(_ => SceneObject.Destroy());

    private void Play(IReadOnlyList<Color>? colors)
    {
        foreach (var effect in SceneObject.GetComponentsInChildren<Effect>())
        {
            effect.Colors = colors;
            effect.Play();
        }
    }
}
