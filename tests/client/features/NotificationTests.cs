using Client.Features.Lobby;
using Client.Features.Notifications;
using Scene.Widgets;

namespace Tests.Client.Features;

public sealed class NotificationTests
{
    /// <summary>The reminder comes once, and to somebody who can read it.</summary>
    [Fact]
    public void Who_comes_back_to_the_window_reads_that_free_games_are_back()
    {
        using var game = new TestClient(prepare: SlowComputer.Prepare).UntilStarted();
        var refill = game.Root.Time.GetUtcNow().UtcDateTime.AddSeconds(20);
        var energy = new FreeEnergyComponentData { Cap = 90, Amount = 5, RefillsIn = refill };
        game.Root.GetRecord<LobbyComponentData>().Components = [energy];
        game.Do(() => game.Root.Controllers.Get<ISceneController>().OnSceneLoaded("lobby"));
        game.Do(() => game.Root.Controllers.Get<ISceneController>().OnSceneLoaded("lobby"));

        string? taskbar = null;
        game.Host.NewsAnnounced += news => taskbar = news;
        game.Do(() => game.Host.SignalFocus(false));
        game.Until(() => game.Root.Time.GetUtcNow() > refill.AddSeconds(10));
        Assert.Empty(game.World.All<GBPushNotification>());
        Assert.Equal("Your free games are back.", taskbar);

        game.Do(() => game.Host.SignalFocus(true));
        game.Until(() => game.World.All<GBPushNotification>().Any());
        var texts = Assert.Single(game.World.All<GBPushNotification>()).SceneObject.GetComponentsInChildren<Label>();
        Assert.All(texts, text => Assert.NotEmpty(text.Text));
        Assert.Null(taskbar);
        game.Until(() => !game.World.All<GBPushNotification>().Any());
    }
}
