using Client.Features.Lobby;
using Client.Features.Rewards.Shop;
using Client.Ui.Screens.Locks;
using Scene.Input;

namespace Tests.Client.Ui.Screens.Locks;

public sealed class InputLockTests
{
    [Fact]
    public void Nothing_can_be_pressed_until_everybody_has_given_the_input_back()
    {
        using var game = new TestClient().UntilStarted();
        game.UntilFree();
        var input = game.Module<IInputLockModule>();
        var presses = 0;
        game.World.Input.Touched += _ => presses++;
        IDisposable outer = null!, inner = null!;

        game.Do(() => (outer, inner) = (input.Take(), input.Take()));
        game.Do(inner.Dispose);
        game.Do(inner.Dispose);
        game.Do(() => input.SetLock(isLocked: false));
        Tap(game, Key.Enter);
        Assert.Equal(0, presses);

        game.Do(outer.Dispose);

        // Whoever hammers on buys nothing: the hand rests first.
        game.Step(60);
        Tap(game, Key.Enter);
        Assert.Equal(1, presses);
    }

    [Fact]
    public void The_last_call_of_those_who_only_lock_or_free_counts()
    {
        using var game = new TestClient().UntilStarted();
        game.UntilFree();
        var input = game.Module<IInputLockModule>();

        game.Do(() => input.SetLock(isLocked: true));
        game.Do(() => input.SetLock(isLocked: true));
        Assert.True(input.IsLocked);
        game.Do(() => input.SetLock(isLocked: false));
        Assert.False(input.IsLocked);
    }

    /// <summary>Nobody means what they have not seen yet.</summary>
    [Theory]
    [InlineData(Key.Enter)]
    [InlineData(Key.Escape)]
    public void A_press_on_the_way_to_a_room_does_not_reach_that_room(Key second)
    {
        using var game = new TestClient().UntilStarted();
        game.UntilOpen<GBLobbyRoot>();
        game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).OnButtonClicked(LobbyButtons.Shop));
        var pressed = new List<string?>();
        game.World.Input.Touched += touched => pressed.Add(touched?.Name);

        while (!game.IsFree)
        {
            Tap(game, second);
        }

        game.Step(30);
        Assert.Single(game.World.All<GBLobbyShop>());
        Assert.Empty(pressed);
    }

    private static void Tap(TestClient game, Key key) => game.Player.Tap(key);
}
