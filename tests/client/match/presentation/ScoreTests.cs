using Client.Core;
using Client.Core.Controllers;
using Client.Match.Score;
using Client.Ui.Sound.Effects;

namespace Tests.Client.Match.Presentation;

public sealed class ScoreTests
{
    [Fact]
    public void A_goal_is_celebrated_once_the_score_is_seen_again()
    {
        using var game = new TestClient().UntilStarted();
        game.StartMatch(playsItself: true);
        var bus = ((IModule)game.Module<IMatchScoreModule>()).Broadcaster;
        var matchInterface = game.Root.Controllers.Get<IMatchUIVisibilityController>();

        game.Do(matchInterface.OnHideMatchUI);
        game.Do(() => bus.Broadcast(new MatchScoreChangedEvent(0, 1)));
        Assert.Empty(Bursts());

        game.Do(matchInterface.OnShowMatchUI);
        Assert.Single(Bursts());
        game.Until(() => !Bursts().Any());

        game.Do(() => bus.Broadcast(new MatchScoreChangedEvent(0, 1)));
        Assert.Empty(Bursts());

        IEnumerable<GBUIVFXController> Bursts() =>
            game.World.All<GBUIVFXController>().Where(effect => effect.ID.EndsWith("ScoreBurst", StringComparison.Ordinal));
    }
}
