using Client.Core;
using Client.Features.Identity;
using Client.Features.Lobby;
using Scene.Widgets;

namespace Tests.Client.Features;

public sealed class IdentityTests
{
    [Fact]
    public void A_new_name_stands_in_the_lobby_and_a_refused_one_changes_nothing()
    {
        using var game = new TestClient().UntilStarted();
        game.Complete(async () =>
        {
            await game.Module<IPlayerIdentityModule>().OpenPlayerIdentityPopup(showCoach: false);
            return true;
        });
        var identity = (IPlayerIdentityModuleInternal)game.Module<IPlayerIdentityModule>();
        var flag = game.Module<IPlayerIdentityModule>().HomeFlagSprite;

        // Nobody can type this, but somebody may paste it.
        game.Do(() => identity.IdentitySubmission("a\u0007b", flag).Forget());
        game.Step(60);
        Assert.Single(game.World.All<GBPlayerIdentityRoot>());

        game.Do(() => identity.IdentitySubmission("Kolibri", flag).Forget());
        game.Until(() => game.World.All<GBPlayerIdentityRoot>().Count == 0);

        var card = Assert.Single(game.World.All<LobbyIdentityPlaceHolder>()).SceneObject;
        Assert.Equal("Kolibri", card.Find("nickname")!.GetComponentInChildren<Label>()!.Text);
    }
}
