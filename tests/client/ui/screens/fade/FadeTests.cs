using Client.Core;
using System.Numerics;
using Client.Features.Lobby;
using Client.Features.Lobby.TeamVsTeam;
using Client.Ui.Screens.Fade;
using Scene.Layout;
using Scene.Widgets;

namespace Tests.Client.Ui.Screens.Fade;

public sealed class FadeTests
{
    [Fact]
    public void The_old_picture_stays_until_the_new_screen_is_there()
    {
        using var game = new TestClient().UntilStarted();
        var fade = game.Module<IFadeModule>();
        TaskCompletionSource? wanted = null;
        game.World.Screen.PictureWanted += kept => wanted = kept;
        game.UntilFree();
        var lobby = Touched();

        IDisposable? oldPicture = null;
        game.Do(() => Cover().Forget());
        game.Step(3);
        Assert.True(oldPicture is null, "Nobody has kept the picture yet.");

        game.Do(() => wanted!.SetResult());
        game.Step();
        Assert.NotNull(oldPicture);
        Assert.True(IsPictureSeen());
        Assert.NotSame(lobby, Touched());

        game.Do(oldPicture.Dispose);
        game.Step(30);
        Assert.True(IsPictureSeen(), "Nobody has painted the new screen yet.");

        game.Do(() => wanted!.SetResult());
        game.Step();
        Assert.True(IsPictureSeen());
        Assert.NotSame(lobby, Touched());

        game.Step(20);
        Assert.False(IsPictureSeen());
        Assert.Same(lobby, Touched());

        async Task Cover() => oldPicture = await fade.Cover();

        bool IsPictureSeen() => game.World.Screen.Items.Any(item => item.Graphic is KeptPicture);

        Graphic? Touched() => game.World.Screen.Hit(game.World.Screen.Size * new Vector2(0.5f, 0.98f));
    }

    [Fact]
    public void The_first_screen_comes_by_a_line_as_well()
    {
        using var game = new TestClient();
        game.Until(() => game.World.All<GBLobbyRoot>().Any());
        Assert.Single(game.World.All<KeptPicture>());

        game.UntilFree();
        Assert.Empty(game.World.All<KeptPicture>());
    }

    [Fact]
    public void The_line_uncovers_the_search_for_a_rival()
    {
        using var game = new TestClient().UntilStarted();
        game.UntilFree();
        TaskCompletionSource? wanted = null;
        game.World.Screen.PictureWanted += kept => wanted = kept;
        game.Do(() => game.Module<ILobbyModule>().PlaySelectedBet().Forget());
        game.Until(() => wanted is not null);
        game.Step(5);
        Assert.Empty(game.World.All<GBTeamVsTeamRoot>());

        game.Do(() => wanted!.SetResult());
        game.Until(() => game.World.All<GBTeamVsTeamRoot>().Count == 1);
    }

    [Fact]
    public void A_colour_hides_the_screen_for_as_long_as_it_was_asked_to()
    {
        using var game = new TestClient().UntilStarted();
        game.UntilFree();
        Task fade = null!;
        game.Do(() => fade = game.Module<IFadeModule>().Fade(0.8f));
        game.Step(24);
        Assert.Equal(1f, Alpha());
        game.Step(8);
        Assert.Equal(1f, Alpha());
        Assert.False(fade.IsCompleted);

        game.Step(18);
        Assert.True(fade.IsCompleted);
        Assert.InRange(Alpha(), 0f, 0.9f);
        game.Step(14);
        Assert.Equal(0f, Alpha());

        float Alpha() => game.World.All<CanvasGroup>().SingleOrDefault(group => group.Name == "fadingImage")?.Alpha ?? 0f;
    }

    /// <summary>As for somebody without energy, who comes back from the search for a rival at once.</summary>
    [Fact]
    public void Who_covers_the_screen_while_a_line_still_crosses_it_gets_a_line_as_well()
    {
        using var game = new TestClient().UntilStarted();
        game.UntilFree();
        for (var way = 0; way < 2; way++)
        {
            game.Complete(game.Module<IFadeModule>().Cover).Dispose();
            game.Step(5);
        }

        game.Step(20);

        Assert.Empty(game.World.All<KeptPicture>());
        Assert.True(game.IsFree);
    }

    /// <summary>As at the end of a match without a connection, when signs of waiting lie on it.</summary>
    [Fact]
    public void Who_covers_the_screen_once_more_keeps_the_picture_that_is_there()
    {
        using var game = new TestClient().UntilStarted();
        game.UntilFree();
        var fade = game.Module<IFadeModule>();
        var first = game.Complete(fade.Cover);
        var pictures = 0;
        game.World.Screen.PictureWanted += kept =>
        {
            pictures++;
            kept.SetResult();
        };

        var second = game.Complete(fade.Cover);
        game.Do(first.Dispose);
        game.Step(20);

        Assert.Equal(0, pictures);
        Assert.Single(game.World.All<KeptPicture>());

        game.Do(second.Dispose);
        game.Step(20);
        Assert.Empty(game.World.All<KeptPicture>());
    }
}
