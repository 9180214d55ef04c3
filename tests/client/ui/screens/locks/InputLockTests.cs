using Client.Ui.Screens.Locks;
using Scene.Input;

namespace Tests.Client.Ui.Screens.Locks;

public sealed class InputLockTests
{
    [Fact]
    public void Nothing_can_be_pressed_until_the_work_has_ended_however_it_ends()
    {
        using var game = new TestClient().UntilStarted();
        var presses = 0;
        game.World.Input.Pressed += _ => presses++;
        var work = new TaskCompletionSource();
        Task locked = null!;

        game.Do(() => locked = game.Module<IInputLockModule>().During(() => work.Task));
        Tap(game, Key.Enter);
        Assert.Equal((true, 0), (game.Module<IInputLockModule>().IsLocked, presses));

        game.Do(() => work.SetException(new InvalidOperationException("The server refused.")));
        Assert.True(locked.IsFaulted);
        game.Step(10);
        Tap(game, Key.Enter);
        Assert.Equal((false, 1), (game.Module<IInputLockModule>().IsLocked, presses));
    }

    [Fact]
    public void Work_within_other_work_frees_nobody_but_a_match_that_begins_does()
    {
        using var game = new TestClient().UntilStarted();
        var input = game.Module<IInputLockModule>();
        var (inner, outer, other) = (new TaskCompletionSource(), new TaskCompletionSource(), new TaskCompletionSource());
        game.Do(() => _ = input.During(async () =>
        {
            await input.During(() => inner.Task);
            await outer.Task;
        }));

        game.Do(inner.SetResult);
        Assert.True(input.IsLocked);
        game.Do(outer.SetResult);
        Assert.False(input.IsLocked);

        game.Do(() => _ = input.During(() => other.Task));
        game.Do(() => input.SetLock(isLocked: false));
        Assert.False(input.IsLocked);
        game.Do(other.SetResult);
        Assert.False(input.IsLocked);
    }

    private static void Tap(TestClient game, Key key)
    {
        game.World.Input.State.FeedKey(key, isDown: true);
        game.Step(2);
        game.World.Input.State.FeedKey(key, isDown: false);
        game.Step(2);
    }
}
