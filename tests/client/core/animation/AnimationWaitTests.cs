using Client.Core.Animation;
using Scene;
using Scene.Animation;
using Scene.Objects;

namespace Tests.Client.Core.Animation;

public sealed class AnimationWaitTests
{
    private static readonly Dictionary<string, ClipInfo> Clips = new() { ["Wave"] = new("Wave", 0.5f) };

    private readonly World _world = new();
    private readonly Animator _animator;

    public AnimationWaitTests()
    {
        _animator = _world.Create("athlete").AddComponent<Animator>();
        _animator.Clips = Clips;
        _animator.Definition = new AnimatorReader(Clips).Read("a.xml", """
            <animator name="a">
              <state name="Idle" length="0.4" loops="true"/>
              <state name="Greet" on="Greet" clip="Wave" length="0.5" next="Idle"/>
            </animator>
            """);
    }

    [Fact]
    public void A_routine_goes_on_when_what_it_waits_for_is_over()
    {
        // Greeted after 0.2 s, for 0.5 s.
        _world.Tweens.Delay(0.2f, () => _animator.SetTrigger("Greet"));

        Assert.Equal(0.7, SecondsOf(Wait.For(_animator.WaitForAnimationEnd("Greet"))), 0.06);
    }

    [Fact]
    public void Clips_can_be_waited_for_whichever_state_plays_them()
    {
        Assert.Equal(0, SecondsOf(_animator.WaitForAnimationClipStart("Wave")), 0.06);
        _animator.SetTrigger("Greet");
        SecondsOf(Wait.NextStep);

        Assert.Equal(0.5, SecondsOf(_animator.WaitForAnimationClipEnd("Wave")), 0.06);
    }

    [Fact]
    public void Of_a_loop_only_the_running_pass_is_waited_for()
    {
        SecondsOf(Wait.Seconds(0.5f));

        Assert.Equal(0.3, SecondsOf(_animator.WaitForAnimationEndV2("Idle")), 0.06);
    }

    [Fact]
    public void Nobody_waits_for_what_cannot_come()
    {
        Assert.Equal(0, SecondsOf(Wait.For(_animator.WaitForAnimationEnd("Dance"))), 0.06);
        Assert.Contains("Dance", Assert.Single(_world.Failures.Failures).Exception.Message, StringComparison.Ordinal);

        _world.Tweens.Delay(0.2f, _animator.SceneObject.Destroy);
        Assert.Equal(0.2, SecondsOf(Wait.For(_animator.WaitForAnimationEnd("Greet"))), 0.06);
        Assert.False(_animator.TrySetTrigger("Greet"));
    }

    private double SecondsOf(Wait wait)
    {
        var start = _world.Time.Elapsed;
        var routine = _world.Create("waiting").AddComponent<Waiting>().Start(wait);
        while (routine.IsRunning)
        {
            _world.Step();
        }

        return _world.Time.Elapsed - start;
    }

    private sealed class Waiting : Component
    {
        public Routine Start(Wait wait) => StartRoutine(Run(wait));

        private static IEnumerator<Wait> Run(Wait wait)
        {
            yield return wait;
        }
    }
}
