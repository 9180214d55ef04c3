using System.Numerics;
using Scene;
using Scene.Input;
using Scene.Widgets;
using Tests.Scene.Views;

namespace Tests.Scene.Input;

/// <summary>The way of the focus with cross and stick.</summary>
public sealed class PadTests
{
    private readonly World _world = new();
    private int _moves;

    public PadTests()
    {
        var buttons = Enumerable.Range(0, 20).Select(place => $"<button name='{place}' width='50' height='50'/>");
        ViewSource.Make(_world, $"<row gap='4'>{string.Concat(buttons)}</row>");
        _world.Step(10);
        _world.Input.Focus.Moved += () => _moves++;
    }

    [Fact]
    public void A_screen_that_has_just_gone_does_not_mind_another_device()
    {
        _world.Failures.Reported += failure => Assert.Fail($"{failure.Owner}: {failure.Exception}");
        var view = ViewSource.Make(_world, """
            <panel><DeviceStates/><state name='mouse keyboard' shows='keys'/><state name='gamepad'/><panel name='keys'/></panel>
            """);
        _world.Input.State.FeedPad(PadButton.South, isDown: true);
        _world.Step();
        Assert.False(view.Find("keys")!.IsActive);

        view.Destroy();
        _world.Input.State.FeedKey(Key.Shift, isDown: true);
        _world.Step();
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_push_that_lasts_goes_on_but_not_in_what_has_opened_meanwhile(bool isCross)
    {
        Hold(isDown: true);
        _world.Step(20);
        Assert.Equal(1, _moves);

        // A worn stick reports something all the time.
        _world.Input.State.FeedStick(isCross ? new Vector2(0.1f, 0f) : new Vector2(0.97f, 0.1f));
        _world.Step(60);
        Assert.InRange(_moves, 9, 11);

        var popup = ViewSource.Make(_world, """
            <panel fill='ink 50%' touch='true'>
              <button name='no' focus='first' anchor='left'/><button name='buy' anchor='right'/>
            </panel>
            """);
        _world.Step(60);
        Assert.True(popup.Part<Button>("no").HasFocus);

        Hold(isDown: false);
        _moves = 0;
        Hold(isDown: true);
        Hold(isDown: false);
        _world.Step(60);
        Assert.Equal(1, _moves);

        void Hold(bool isDown)
        {
            if (isCross)
            {
                _world.Input.State.FeedPad(PadButton.Right, isDown);
            }
            else
            {
                _world.Input.State.FeedStick(isDown ? Vector2.UnitX : Vector2.Zero);
            }

            _world.Step();
        }
    }

    [Theory]
    [InlineData(1, 0.3f, 0f, 0.58f, 0f, 0.61f, 0f, 0.59f, 0f, 0.61f, 0f, 0.5f, 0.1f, 0.62f, 0f, 0.3f, 0f)] // slow, by a hand that trembles
    [InlineData(1, 0.72f, 0.7f, 0.7f, 0.72f, 0.72f, 0.7f, 0.69f, 0.73f)] // aslant
    [InlineData(2, 1f, 0f, 0f, 0f, 1f, 0f)]
    [InlineData(2, 1f, 0f, -1f, 0f)] // at once to the other side
    public void Each_push_of_the_stick_is_one_step(int steps, params float[] way)
    {
        foreach (var place in way.Chunk(2))
        {
            _world.Input.State.FeedStick(new Vector2(place[0], place[1]));
            _world.Step();
        }

        Assert.Equal(steps, _moves);
    }
}
