using Scene;
using Scene.Objects;

namespace Tests.Scene.Objects;

public sealed class LifeCycleTests
{
    private readonly World _world = new();

    [Fact]
    public void Hooks_run_in_their_order_and_only_once_active()
    {
        var parent = _world.Create("parent", isActive: false);
        var recorder = parent.CreateChild("child").AddComponent<Recorder>();
        _world.Step();
        Assert.Empty(recorder.Calls);

        parent.SetActive(true);
        Assert.Equal(["Awake", "OnEnable"], recorder.Calls);
        _world.Step();
        Assert.Equal(["Awake", "OnEnable", "Start", "Update", "LateUpdate"], recorder.Calls);

        recorder.Calls.Clear();
        parent.SetActive(false);
        parent.SetActive(true);
        _world.Step();
        Assert.Equal(["OnDisable", "OnEnable", "Update", "LateUpdate"], recorder.Calls);
    }

    [Fact]
    public void A_destroyed_object_is_missing_at_once_and_gone_after_the_step()
    {
        var parent = _world.Create("parent");
        var recorder = parent.CreateChild("child").AddComponent<Recorder>();
        _world.Step();
        recorder.Calls.Clear();

        parent.Destroy();
        Assert.False(recorder.IsAlive());
        Assert.Single(_world.Roots);
        _world.Step();
        Assert.Equal(["OnDisable", "OnDestroy"], recorder.Calls);
        Assert.Empty(_world.Roots);
        Assert.Empty(_world.All<Recorder>());
    }

    [Fact]
    public void What_joins_a_destroyed_object_in_the_same_step_goes_with_it()
    {
        var parent = _world.Create("parent");
        parent.Destroy();
        var late = parent.CreateChild("late").AddComponent<Recorder>();

        _world.Step();

        Assert.False(late.IsAlive());
        Assert.Equal("OnDestroy", late.Calls[^1]);
        Assert.Empty(_world.All<Recorder>());
    }

    [Fact]
    public void A_failing_hook_is_reported_by_name_and_the_others_go_on()
    {
        _world.Create("broken").AddComponent<Recorder>().Fails = true;
        var other = _world.Create("sound").AddComponent<Recorder>();

        _world.Step();

        Assert.Contains("Update", other.Calls);
        Assert.StartsWith("broken/", Assert.Single(_world.Failures.Failures).Owner, StringComparison.Ordinal);
    }

    [Fact]
    public void Waits_count_whole_steps_and_routines_end_with_their_object()
    {
        var owner = _world.Create("owner").AddComponent<Recorder>();
        var reached = new List<string>();
        owner.StartRoutine(Steps());
        Assert.Equal(["started"], reached);

        _world.Step(6);
        Assert.Equal(["started", "0.1 s"], reached);
        _world.Time.Scale = 0.5f;
        _world.Step(11);
        Assert.Equal(2, reached.Count);
        _world.Step();
        Assert.Equal(["started", "0.1 s", "0.1 s slowly"], reached);

        owner.SceneObject.SetActive(false);
        _world.Step(10);
        Assert.Equal(3, reached.Count);

        IEnumerator<Wait> Steps()
        {
            reached.Add("started");
            yield return Wait.Seconds(0.1f);
            reached.Add("0.1 s");
            yield return Wait.Seconds(0.1f);
            reached.Add("0.1 s slowly");
            yield return Wait.NextStep;
            yield return Wait.NextStep;
            reached.Add("never");
        }
    }

    [Fact]
    public void Task_waits_take_the_worlds_clock_and_come_back_to_its_thread()
    {
        var steps = 0;
        var doneAt = 0;
        _world.Invoke(() => _ = Run());
        for (; steps < 20; steps++)
        {
            _world.Step();
        }

        Assert.Equal(6, doneAt + 1);

        async Task Run()
        {
            await Task.Delay(TimeSpan.FromMilliseconds(100), _world.Clock);
            Assert.True(_world.MainThread.IsCurrent);
            doneAt = steps;
        }
    }

    [Fact]
    public void A_new_parent_keeps_or_moves_the_pose()
    {
        var mount = _world.Create("mount");
        mount.Transform.Position = new(10f, 0f, 0f);
        mount.Transform.Rotation = Turn.Euler(0f, 90f, 0f);
        var kept = _world.Create("kept");
        var moved = _world.Create("moved");
        kept.Transform.Position = moved.Transform.Position = new(0f, 0f, 1f);

        kept.SetParent(mount);
        moved.SetParent(mount, keepWorldPose: false);

        Assert.Equal(1f, kept.Transform.Position.Z, 4);
        Assert.Equal(0f, kept.Transform.Position.X, 4);
        Assert.Equal(11f, moved.Transform.Position.X, 4);
        Assert.Equal(90f, Turn.Heading(moved.Transform.Rotation), 3);
    }

    private sealed class Recorder : Component
    {
        public List<string> Calls { get; } = [];

        public bool Fails { get; set; }

        protected override void Awake() => Calls.Add("Awake");

        protected override void OnEnable() => Calls.Add("OnEnable");

        protected override void Start() => Calls.Add("Start");

        protected override void Update()
        {
            Calls.Add("Update");
            if (Fails)
            {
                throw new InvalidOperationException("broken");
            }
        }

        protected override void LateUpdate() => Calls.Add("LateUpdate");

        protected override void OnDisable() => Calls.Add("OnDisable");

        protected override void OnDestroy() => Calls.Add("OnDestroy");
    }
}
