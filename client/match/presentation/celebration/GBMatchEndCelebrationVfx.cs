using Client.Core;
using Scene;
using Scene.Rendering;

namespace Client.Match.Presentation.Celebration;

/// <summary>Paper rains on the pitch, in the winners' colours.</summary>
public sealed class GBMatchEndCelebrationVfx : BaseSceneBehaviour<IMatchEndCelebrationModuleInternal>
{
    /// <param name="colors">None for a draw: paper of all colours.</param>
    public void Show(IReadOnlyList<Color>? colors)
    {
        foreach (var effect in SceneObject.GetComponentsInChildren<Effect>())
        {
            effect.Colors = colors;
            effect.Play();
        }
    }

    protected override void ManagedAwake() => SubscribeToEvent<RemoveCelebrationVfxEvent>(_ => SceneObject.Destroy());
}
