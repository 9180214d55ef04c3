using System.Numerics;
using Client.Core;
using Client.Ui.Screens.Fade;
using Client.Ui.Screens.Locks;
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
        game.Until(() => !game.Module<IInputLockModule>().IsLocked);
        var lobby = Touched();

        Task cover = null!;
        game.Do(() => cover = fade.Cover());
        game.Step(3);
        Assert.False(cover.IsCompleted, "Nobody has kept the picture yet.");

        game.Do(() => wanted!.SetResult());
        game.Step();
        Assert.True(cover.IsCompleted);
        Assert.True(IsPictureSeen());
        Assert.NotSame(lobby, Touched());

        game.Do(fade.Reveal);
        game.Step();
        Assert.True(IsPictureSeen());
        Assert.Same(lobby, Touched());

        game.Step(20);
        Assert.False(IsPictureSeen());

        bool IsPictureSeen() => game.World.Screen.Items.Any(item => item.Graphic is KeptPicture);

        Graphic? Touched() => game.World.Screen.Hit(game.World.Screen.Size * new Vector2(0.5f, 0.98f));
    }

    [Fact]
    public void A_colour_hides_the_screen_for_as_long_as_it_was_asked_to()
    {
        using var game = new TestClient().UntilStarted();
        game.Until(() => !game.Module<IInputLockModule>().IsLocked);
        Task fade = null!;
        game.Do(() => fade = game.Module<IFadeModule>().Fade(0.8f));
        game.Step(24);
        Assert.Equal(1f, Alpha());
        game.Step(14);
        Assert.Equal(1f, Alpha());
        Assert.False(fade.IsCompleted);

        game.Step(12);
        Assert.True(fade.IsCompleted);
        Assert.InRange(Alpha(), 0f, 0.9f);
        game.Step(12);
        Assert.Equal(0f, Alpha());

        float Alpha() => game.World.All<CanvasGroup>().SingleOrDefault(group => group.Name == "fadeColor")?.Alpha ?? 0f;
    }

    [Fact]
    public void A_screen_that_nobody_reveals_shows_itself()
    {
        using var game = new TestClient().UntilStarted();
        game.Do(() => game.Module<IFadeModule>().Cover().Forget());
        game.Step(60);
        Assert.Single(game.World.All<KeptPicture>());

        game.Step(10 * 60);
        Assert.Empty(game.World.All<KeptPicture>());
    }
}
