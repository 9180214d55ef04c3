/*
 * Checks components that views attach to their objects: a bar filler, callers by index and by
 * timer, one that turns to a target, and the cooldown display of a skill button. The first three
 * tests build a view from inline markup in a bare World and move time on with Step. CallLog stands
 * in the markup as the receiver of events, so the tests can compare which calls came and in what
 * order. The last test uses a button of a PlayedMatch instead.
 */
using System.Numerics;
using Client.Core.Timers;
using Client.Match.Input.Controls;
using Client.Ui.Sound.Effects;
using Scene;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;
using Scene.Widgets;
using Tests.Client.Match;
using Tests.Scene.Views;

namespace Tests.Client.Ui;

public sealed class EffectBehaviourTests
{
    private readonly World _world = new();

    [Fact]
    public void A_bar_grows_with_its_value_and_tells_each_time_it_becomes_full()
    {
        var view = ViewSource.Make(_world, """
            <panel name='bar' width='200' height='20'>
              <ImageSizeFiller onFillValueChanged='Note' onFillValueComplete='log.Note full'/>
              <CallLog/>
              <object name='log'><CallLog/></object>
            </panel>
            """);
        var bar = view.Part<ImageSizeFiller>("bar");
        // The repeated 1.4 is no change and notes nothing. 1.4 and 1 both count as full, which
        // gives "full" twice, while 0.5 and 0.96 do not.
        foreach (var value in new[] { 1.4f, 1.4f, 1f, 0.5f, 0.96f })
        {
            bar.SetFillAmount(value);
        }

        Assert.Equal(["1.4", "1", "0.5", "0.96"], view.Part<CallLog>("bar").Calls);
        Assert.Equal(["full", "full"], view.Part<CallLog>("log").Calls);
        // The last value decides the width: 0.96 of 200 is 192. The height stays 20.
        Assert.Equal(new Vector2(192f, 20f), view.Part<RectTransform>("bar").SizeDelta);
    }

    [Fact]
    public void Views_call_by_number_and_by_time()
    {
        SceneObject view = null!;
        _world.Invoke(() => view = ViewSource.Make(_world, """
            <object name='place'>
              <CallLog/>
              <GBAnimationInvoker events='Note a; Note b|Note c'/>
              <TimedEventInvokerEntity milliseconds='500' onTimerEnded='Note late'/>
            </object>
            """));
        // "|" parts the entries and ";" the calls within one. Index 1 gives c and index 0 gives a
        // and b; -1 and 2 lie outside the two entries and must do nothing.
        foreach (var index in new[] { "-1", "1", "2", "0" })
        {
            Operations.Call(view.Find("place")!, nameof(GBAnimationInvoker.InvokeEventAtIndex), index);
        }

        var log = view.Part<CallLog>("place");
        Assert.Equal(["c", "a", "b"], log.Calls);

        var timer = view.Part<TimedEventInvokerEntity>("place");
        _world.Invoke(timer.StartTimer);
        // The object is switched off right after the start, so the calls expected below must come
        // although it is inactive.
        view.SetActive(false);
        _world.Step(40);
        Assert.Equal(["c", "a", "b", "late", "late"], log.Calls);
    }

    [Fact]
    public void An_object_turns_to_its_target_and_waits_for_the_next_one()
    {
        // The target is given by name before any object of that name exists.
        var view = ViewSource.Make(_world, "<object name='eye'><LookAtObject target='prey' chaseSpeed='60' freezeX='true'/></object>");
        var eye = view.Find("eye")!.Transform;
        eye.Position = Vector3.Zero;
        var prey = _world.Create("prey");
        prey.Transform.Position = new Vector3(5f, 5f, 0f);
        _world.Step(10);
        // With freezeX the height of the prey is left out. Looking straight at (5, 5, 0) would
        // give an X of about 0.707 instead of 1.
        Assert.Equal(1f, eye.Forward.X, 3);

        prey.Destroy();
        // These steps pass without a target. They must cause no failure, and the next object named
        // "prey" must be picked up.
        _world.Step(2);
        _world.Create("prey").Transform.Position = new Vector3(0f, 0f, -5f);
        _world.Step(10);
        Assert.Equal(-1f, eye.Forward.Z, 3);
        Assert.Empty(_world.Failures.Failures);
    }

    [Fact]
    public void A_skill_that_can_be_used_again_shows_it()
    {
        using var match = new PlayedMatch();
        var button = match.Game.World.All<GBSkillInputButton>().First(button => button.SkillId is not null);
        var ring = button.SceneObject.Find("buttonAnim")!;
        // The second round shows that the first left nothing behind that keeps the ring or the
        // stars from showing again.
        for (var i = 0; i < 2; i++)
        {
            var timer = new KORVUTimer(5f, match.Game.World.Clock);
            match.Game.Do(() => button.PlayCooldown(timer));
            Assert.Equal(0f, Opacity());

            match.Game.Do(() => timer.StopTimer(complete: true));
            match.Game.Step(6);
            // Ranges, not exact values, because the ring may still be in motion after 6 steps.
            Assert.InRange(Opacity(), 0.1f, 1f);
            Assert.InRange(ring.Transform.LocalScale.X, 0.95f, 1.35f);
            Assert.True(Stars()?.IsPlaying);

            // Whoever takes the button's place while the stars fly has nothing to celebrate.
            match.Game.Do(() => button.SceneObject.SetActive(false));
            match.Game.Step(120);
            match.Game.Do(() => button.SceneObject.SetActive(true));
            match.Game.Step();
            // No effect at all counts as not playing.
            Assert.False(Stars()?.IsPlaying ?? false);
            match.Game.Step(30);
        }

        Assert.Empty(match.Game.UnexpectedFailures);

        Effect? Stars() => button.SceneObject.GetComponentsInChildren<Effect>().FirstOrDefault();

        float Opacity() => ring.GetComponent<Graphic>()!.Color.A;
    }
}

/// <summary>Writes down what it is called with.</summary>
public sealed class CallLog : Component
{
    public List<string> Calls { get; } = [];

    /// <summary>
    /// The attribute lets markup call the method by name: "log.Note full" arrives here with "full",
    /// and a fill value arrives as text such as "1.4".
    /// </summary>
    [Operation]
    public void Note(string value) => Calls.Add(value);
}
