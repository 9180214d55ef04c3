using Client.Core;
using Client.Core.Controllers;
using Client.Match.Bridge;
using Client.Match.Teams;
using Scene;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Score;

/// <summary>How a side is shown beside its goals.</summary>
public sealed record TeamSign(string Name, string Flag, TeamColorData Colors);

public sealed class GBMatchScore : BaseSceneBehaviour<IMatchScoreModuleInternal>
{
    private static readonly Color DarkText = Color.Parse("#1B1240");

    [ViewPart] private readonly Label _scoreLabel = null!;
    [ViewPart] private readonly Shape _homeColor = null!;
    [ViewPart] private readonly Shape _awayColor = null!;
    [ViewPart] private readonly RawTexture _homeFlag = null!;
    [ViewPart] private readonly RawTexture _awayFlag = null!;
    [ViewPart] private readonly Label _homeName = null!;
    [ViewPart] private readonly Label _awayName = null!;

    private MatchScoreChangedEvent _score = new(0, 0);

    /// <summary>None until the score is seen for the first time: a match may go on from an earlier evening.</summary>
    private MatchScoreChangedEvent? _celebrated;

    public void ShowTeams(TeamSign home, TeamSign away)
    {
        Show(home, _homeColor, _homeName);
        Show(away, _awayColor, _awayName);
        (_homeFlag.Texture, _awayFlag.Texture) = (home.Flag, away.Flag);
    }

    protected override void ManagedAwake()
    {
        SubscribeToEvent<SetMatchUIVisibilityEvent>(e =>
        {
            SceneObject.SetActive(e.IsVisible);
            Celebrate();
        });
        SubscribeToEvent<MatchScoreChangedEvent>(e =>
        {
            Write(e);
            Celebrate();
        });
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
        Write(_score);
    }

    private static void Show(TeamSign sign, Shape field, Label name)
    {
        var color = sign.Colors.UIPrimaryColor;
        field.Fill = new Paint(color);
        name.Text = sign.Name;

        // Kits are bright or dark; the letters are the other one.
        name.Color = color.IsBright ? DarkText : Color.White;
    }

    private void Write(MatchScoreChangedEvent score)
    {
        _score = score;
        _scoreLabel.Text = score.NewScore;
    }

    /// <summary>Goals fall while the interface is hidden: they are celebrated when it comes back.</summary>
    private void Celebrate()
    {
        if (!SceneObject.IsActiveInHierarchy)
        {
            return;
        }

        if (_score.Home > _celebrated?.Home)
        {
            _module.CelebrateGoal(_scoreLabel.SceneObject, TeamSide.Home);
        }

        if (_score.Away > _celebrated?.Away)
        {
            _module.CelebrateGoal(_scoreLabel.SceneObject, TeamSide.Away);
        }

        _celebrated = _score;
    }
}
