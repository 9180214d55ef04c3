/*
 * Plays cutscenes in a running match and checks what they borrow and give back: the camera's
 * parent, its shown layers and the number of figures. The task from Play is started inside Do and
 * kept, and the test then steps the game until it is completed. An unknown name and a scene that
 * was preloaded go the same way through the module.
 */
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Cutscenes;
using Scene.Rendering;

namespace Tests.Client.Match.Presentation;

public sealed class CutscenePlayerTests
{
    private const string Failed = "ChapterFailedCutscene";

    [Fact]
    public void A_cutscene_borrows_the_camera_and_leaves_nothing_behind()
    {
        using var match = new PlayedMatch();
        var (game, player) = (match.Game, match.Game.Module<ICutsceneModule>());
        var camera = game.Module<IUICameraModule>().Camera;
        // Noted before the scene starts, as the measure for what has to be restored at the end.
        var (home, figures) = (camera.SceneObject.Parent, game.World.All<Figure>().Count);

        Task cutscene = null!;
        game.Do(() => cutscene = player.Play(Failed));
        // The new parent of the camera is the sign that the scene has really begun.
        game.Until(() => camera.SceneObject.Parent != home);
        Assert.InRange(camera.Transform.Position.Z, -7f, -4f);
        game.Step(30);
        Assert.True(player.IsPlayingACutscene);
        Assert.Equal(figures + 1, game.World.All<Figure>().Count);
        Assert.InRange(camera.Transform.Position.Z, -7f, -4f);
        Assert.Equal("HandsOnHead", game.World.All<Figure>()[^1].Animator!.StateName);

        // A second call while one is running gives a task that is already completed, so its caller
        // does not wait.
        game.Do(() => Assert.True(player.Play(Failed).IsCompleted, "One at a time."));
        game.Until(() => cutscene.IsCompleted);
        game.Step();
        Assert.Equal(home, camera.SceneObject.Parent);
        Assert.Equal(figures, game.World.All<Figure>().Count);
        Assert.Null(camera.ShownLayers);
    }

    [Fact]
    public void Nobody_waits_for_a_cutscene_that_does_not_exist()
    {
        using var match = new PlayedMatch();
        var (game, player) = (match.Game, match.Game.Module<ICutsceneModule>());
        Task cutscene = null!;
        game.Do(() => cutscene = player.Play("cutscene_of_nothing"));
        // Asks for success, so a task that ended with an exception would not do.
        game.Until(() => cutscene.IsCompletedSuccessfully);
        game.ExpectAll();

        Assert.False(player.IsPlayingACutscene);
        Assert.Null(game.Module<IUICameraModule>().Camera.ShownLayers);
    }

    [Fact]
    public void A_cutscene_made_in_advance_waits_for_its_turn()
    {
        using var match = new PlayedMatch();
        var (game, player) = (match.Game, match.Game.Module<ICutsceneModule>());
        game.Complete(async () =>
        {
            await player.Preload(Failed);
            // Repeated on purpose: preparing the same scene again must not make a second one.
            await player.Preload(Failed);
            await player.Play(Failed);
        });
        game.Step();

        Assert.False(player.IsPlayingACutscene);
        // Two preloads and a play leave exactly one root of that name.
        Assert.Single(game.World.Roots, root => root.Name == Failed);
    }
}
