using Client.Core.Controllers;
using Client.Match;
using Client.Match.Bridge;
using Client.Match.Score;
using Scene.Widgets;

namespace Tests.Client.Match.Presentation;

public sealed class ScoreTests
{
    [Fact]
    public void The_score_is_as_new_as_whoever_asks_for_it_wants()
    {
        using var match = new PlayedMatch();
        var game = match.Game;
        var score = game.Module<IMatchScoreModule>();
        var matchInterface = game.Root.Controllers.Get<IMatchUIVisibilityController>();
        var label = game.World.All<GBMatchScore>()[0].SceneObject.Find("scoreLabel")!.GetComponent<Label>()!;
        game.Do(() => game.Module<IMatchModule>().ReportGoal(TeamSide.Away));

        // The interface alone shows what was told last, and nothing where the score is unwanted.
        game.Do(matchInterface.OnShowMatchUI);
        Assert.Equal("0 - 0", label.Text);
        game.Do(() => score.AllowToShow(false));
        game.Do(matchInterface.OnHideMatchUI);
        game.Do(matchInterface.OnShowMatchUI);
        Assert.False(label.SceneObject.IsActiveInHierarchy);

        game.Do(() => score.SetVisible(true));
        Assert.True(label.SceneObject.IsActiveInHierarchy);
        Assert.Equal("0 - 1", label.Text);
    }
}
