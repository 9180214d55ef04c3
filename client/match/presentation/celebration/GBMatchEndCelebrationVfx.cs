using Client.Core;
using Client.Match.Teams;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Presentation.Celebration;

/// <summary>Paper rains on the pitch, in colours like the winners'.</summary>
public sealed class GBMatchEndCelebrationVfx : BaseSceneBehaviour<IMatchEndCelebrationModuleInternal>
{
    /// <summary>One for each <see cref="TeamColorType"/>, in their order.</summary>
    [ViewPart("teamsWinEffect")] private readonly List<SceneObject> _teamsWinEffects = [];

    [ViewPart] private readonly SceneObject _tieEffect = null!;

    public void ShowTie() => _tieEffect.SetActive(true);

    public void Show(TeamColorType winner) => _teamsWinEffects[(int)winner].SetActive(true);

    protected override void ManagedAwake() => SubscribeToEvent<RemoveCelebrationVfxEvent>(_ => SceneObject.Destroy());
}
