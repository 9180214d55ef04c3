using Client.Core;
using Client.Core.Controllers;
using Client.Match.Bridge;
using Client.Match.Teams;
using Scene;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Score;

/// <summary>How a side is shown beside its goals.</summary>
public sealed record TeamSign(string Name, TeamColorData Colors);

public sealed class GBMatchScore : BaseSceneBehaviour<IMatchScoreModuleInternal>
{
    private static readonly Color DarkText = Color.Parse("#1B1240");

    [ViewPart] private readonly Label _scoreLabel = null!;
    [ViewPart] private readonly Shape _homeColor = null!;
    [ViewPart] private readonly Shape _awayColor = null!;
    [ViewPart] private readonly Label _homeName = null!;
    [ViewPart] private readonly Label _awayName = null!;
    [ViewPart] private readonly Label _homeScore = null!;
    [ViewPart] private readonly Label _awayScore = null!;

    private MatchScoreChangedEvent _shown = new(0, 0);

    public void ShowTeams(TeamSign home, TeamSign away)
    {
        Show(home, _homeColor, _homeName, _homeScore);
        Show(away, _awayColor, _awayName, _awayScore);
    }

    protected override void ManagedAwake()
    {
        SubscribeToEvent<SetMatchUIVisibilityEvent>(e => SceneObject.SetActive(e.IsVisible));
        SubscribeToEvent<MatchScoreChangedEvent>(ShowScore);
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
        ShowScore(_shown);
    }

    private static void Show(TeamSign sign, Shape field, Label name, Label score)
    {
        var color = sign.Colors.UIPrimaryColor;
        field.Fill = new Paint(color);
        name.Text = sign.Name;

        // Kits are bright or dark; the letters are the other one.
        name.Color = score.Color = color.IsBright ? DarkText : Color.White;
    }

    private void ShowScore(MatchScoreChangedEvent score)
    {
        _scoreLabel.Text = score.NewScore;
        _homeScore.Text = $"{score.Home}";
        _awayScore.Text = $"{score.Away}";
        Celebrate(_homeScore, score.Home > _shown.Home, TeamSide.Home);
        Celebrate(_awayScore, score.Away > _shown.Away, TeamSide.Away);
        _shown = score;
    }

    private void Celebrate(Label score, bool hasRisen, TeamSide side)
    {
        if (hasRisen && SceneObject.IsActiveInHierarchy)
        {
            _module.CelebrateGoal(score.SceneObject, side);
        }
    }
}
