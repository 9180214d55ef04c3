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

    public void ShowTeams(TeamSign home, TeamSign away)
    {
        Show(home, _homeColor, _homeName);
        Show(away, _awayColor, _awayName);
        (_homeFlag.Texture, _awayFlag.Texture) = (home.Flag, away.Flag);
    }

    protected override void ManagedAwake()
    {
        SubscribeToEvent<SetMatchUIVisibilityEvent>(e => SceneObject.SetActive(e.IsVisible));
        SubscribeToEvent<MatchScoreChangedEvent>(e => _scoreLabel.Text = e.NewScore);
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
        _scoreLabel.Text = "0 - 0";
    }

    private static void Show(TeamSign sign, Shape field, Label name)
    {
        var color = sign.Colors.UIPrimaryColor;
        field.Fill = new Paint(color);
        name.Text = sign.Name;

        // Kits are bright or dark; the letters are the other one.
        name.Color = color.IsBright ? DarkText : Color.White;
    }
}
