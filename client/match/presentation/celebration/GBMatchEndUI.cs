using Client.Core;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Celebration;

/// <summary>A touch anywhere ends the celebration.</summary>
public sealed class GBMatchEndUI : BaseSceneBehaviour<IMatchEndCelebrationModuleInternal>
{
    [ViewPart] private readonly Button _tapZone = null!;

    protected override void ManagedAwake()
    {
        _tapZone.Clicked += _module.Skip;
        SubscribeToEvent<CelebrationEndEvent>(_ => SceneObject.Destroy());
    }
}
