using Client.Core;
using Client.Core.Controllers;
using Client.Match.Bridge;
using Scene;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Score;

public sealed class GBMatchScore : BaseSceneBehaviour<IMatchScoreModuleInternal>
{
    [ViewPart] private readonly Label _scoreLabel = null!;
    [ViewPart] private readonly Shape _homeColor = null!;
    [ViewPart] private readonly Shape _awayColor = null!;

    public void ShowColors(Color home, Color away) => (_homeColor.Fill, _awayColor.Fill) = (new Paint(home), new Paint(away));

    protected override void ManagedAwake()
    {
        SubscribeToEvent<SetMatchUIVisibilityEvent>(e => SceneObject.SetActive(e.IsVisible));
        SubscribeToEvent<MatchScoreChangedEvent>(e => _scoreLabel.Text = e.NewScore);
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
        _scoreLabel.Text = "0 - 0";
    }
}
