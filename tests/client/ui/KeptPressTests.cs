/*
 * Checks which screen a key press belongs to when it comes while screens are changing. Keys are
 * fed to the input of the world, and the names of the controls that report Pressed are collected.
 * One test walks from the shop through the lobby at the pace of StepsToNextKey; the other holds a
 * press back with a lock and a fade, and looks at the list before and after Reveal.
 */
using Client.Core;
using Client.Features.Lobby;
using Client.Features.Rewards.Shop;
using Client.Ui.Screens.Fade;
using Client.Ui.Screens.Locks;
using Scene.Input;
using Tests.Scene.Input;

namespace Tests.Client.Ui;

public sealed class KeptPressTests
{
    // As fast as fingers are.
    private const int StepsToNextKey = 6;

    [Fact]
    public void Whoever_is_on_the_way_to_the_lobby_can_play_already()
    {
        using var game = new TestClient().UntilStarted();
        game.Run<OpenShopFromLobbyFlow>("test");
        game.Step(60);
        var pressed = new List<string>();
        // Listens only from here on, so that nothing pressed while the shop was opening is
        // counted.
        game.World.Input.Pressed += control => pressed.Add(control.Name);

        var player = new Player(game.World);
        player.Tap(Key.Escape);
        game.Step(StepsToNextKey);
        player.Tap(Key.Enter);
        game.Until(() => pressed.Count == 2);

        Assert.Equal(["backButton", "playButton"], pressed);
    }

    [Theory]
    [InlineData(Key.Escape, Key.Enter, true)]
    [InlineData(Key.Enter, Key.Enter, false)] // Impatient: nobody means what they have not seen.
    public void A_key_pressed_while_the_next_screen_comes_is_meant_for_that_screen(Key first, Key second, bool isHeard)
    {
        using var game = new TestClient().UntilStarted();
        var pressed = new List<string>();
        game.Until(() => game.World.All<GBLobbyRoot>().Count == 1);
        game.Do(() => game.Module<IInputLockModule>().SetLock(isLocked: true));
        // Tapped while input is locked and before the listener is added.
        Tap(first);
        game.Do(() => game.Module<IInputLockModule>().SetLock(isLocked: false));
        game.Do(() => game.Module<IFadeModule>().Cover().Forget());
        game.Step();
        game.World.Input.Pressed += control => pressed.Add(control.Name);

        Tap(second);
        game.Step(30);
        // Under the cover no press may go through yet, whichever keys were used.
        Assert.Empty(pressed);

        game.Do(game.Module<IFadeModule>().Reveal);
        game.Step(30);
        // Escape and then Enter must give one press after Reveal; Enter twice must not.
        Assert.Equal(isHeard, pressed.Count == 1);

        void Tap(Key key)
        {
            // Down and up are both fed before a single step, as for a very short tap.
            game.World.Input.State.FeedKey(key, isDown: true);
            game.World.Input.State.FeedKey(key, isDown: false);
            game.Step();
        }
    }
}
