using System.Numerics;
using Scene.Input;
using Scene.Layout;
using Scene.Widgets;
using Tests.Scene.Views;

namespace Tests.Client.Ui.Screens.Controls;

public sealed class ControlSoundTests
{
    [Theory]
    [InlineData("""<button text="Back"/>""", "click")]
    [InlineData("""<button style="play" text="Play"/>""", "click kick")]
    [InlineData("""<button off="true" text="Locked"/>""", "")]
    [InlineData("""<button style="tile" text="Pass"/>""", "")] // in a match, the ball is heard
    public void A_click_is_heard_on_every_button(string control, string expected)
    {
        using var game = new TestClient().UntilStarted();
        var made = ViewSource.Make(game.World, control).GetComponentInChildren<Selectable>()!;
        var before = game.World.Audio.Playing.ToArray();

        game.Do(() => made.OnPointerDown(new PointerEvent(0)));
        Assert.Empty(game.World.Audio.Playing.Except(before));
        game.Do(() => made.OnPointerClick(new PointerEvent(0)));

        Assert.Equal(expected, string.Join(' ', game.World.Audio.Playing.Except(before).Select(playing => playing.Sound.Name)));
    }

    [Theory]
    [InlineData("""<button name="prize"/>""", null)]
    [InlineData("""<button name="prize" control="DoubleActionButton"/>""", "prize")]
    [InlineData("""<button name="prize" control="KORVUButton" analyticalContext="daily prize"/>""", "daily prize")]
    [InlineData("""<button name="prize" control="DoubleActionButton" analyticalContext="daily prize"/>""", "daily prize")]
    public void A_click_is_counted_where_its_button_says_so(string control, string? expected)
    {
        using var game = new TestClient().UntilStarted();
        var made = ViewSource.Make(game.World, control).GetComponentInChildren<Selectable>()!;
        var before = game.Reports.Count;

        game.Do(() =>
        {
            made.OnPointerEnter(new PointerEvent(0));
            made.OnPointerDown(new PointerEvent(0));
            made.OnPointerUp(new PointerEvent(0));
            made.OnPointerClick(new PointerEvent(0));
        });

        Assert.Equal(expected is null ? [] : [$"analytics.log: ui_event {{context: {expected}}}"], game.Reports.Skip(before));
    }

    [Theory]
    [InlineData(19f, 1)]
    [InlineData(20f, 0)]
    public void A_button_can_take_a_drag_for_no_press(float way, int expected)
    {
        using var game = new TestClient().UntilStarted();
        var button = ViewSource.Make(game.World, """
            <button control="DoubleActionButton" cancelActionWhenDragging="true" anchor="center" width="200" height="60"/>
            """).GetComponentInChildren<Button>()!;
        var clicks = 0;
        button.Clicked += () => clicks++;

        var player = game.Player;
        player.MoveTo(button);
        player.Press();
        player.DragBy(way, 0f);
        player.Release();

        Assert.Equal(expected, clicks);
    }

    /// <summary>Only the face goes down: what can be touched stays under the finger.</summary>
    [Theory]
    [InlineData("DoubleActionButton", "double-action")]
    [InlineData("KORVUAnimatedButton", "button")]
    public void A_press_on_the_rim_of_a_wide_button_counts(string control, string animator)
    {
        using var game = new TestClient().UntilStarted();
        var button = ViewSource.Make(game.World, $"""
            <button control="{control}" animator="{animator}" slanted="false" anchor="center" width="560" height="78"/>
            """).GetComponentInChildren<Button>()!;
        var clicks = 0;
        button.Clicked += () => clicks++;

        game.Player.MoveTo(button.SceneObject.GetComponent<RectTransform>()!.LocalToScreen(new Vector2(277f, 0f)));
        game.Player.Press();
        game.Step(6);
        game.Player.Release();
        game.Step(20);

        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void Whoever_leaves_a_button_that_acts_on_its_way_up_has_not_pressed_it(bool leaves, int expected)
    {
        using var game = new TestClient().UntilStarted();
        var button = ViewSource.Make(game.World, """<button control="DoubleActionButton"/>""").GetComponentInChildren<Button>()!;
        var clicks = 0;
        button.Clicked += () => clicks++;

        game.Do(() =>
        {
            button.OnPointerEnter(new PointerEvent(0));
            button.OnPointerDown(new PointerEvent(0));
            if (leaves)
            {
                button.OnPointerLeave(new PointerEvent(0));
                button.OnPointerEnter(new PointerEvent(0));
            }

            button.OnPointerUp(new PointerEvent(0));
        });

        Assert.Equal(expected, clicks);
    }
}
