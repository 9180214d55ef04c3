using Client.Core;
using Client.Core.Flows;

namespace Tests.Client.Core.Flows;

public sealed class SequenceFlowTests
{
    private readonly BareClient _client = new();
    private readonly List<string> _done = [];

    [Fact]
    public void Steps_of_a_group_run_together_and_groups_one_after_another()
    {
        var flow = new SequenceFlow(_client)
            .AddParallel(() => Wait(0.2f, "slow"), "first")
            .AddParallel(() => Wait(0.1f, "quick"))
            .AddNext(() => _done.Add("last"));
        Assert.Equal([1, 2, 3], flow.StepGroups.SelectMany(group => group.AllSteps).Select(step => step.Order));
        Assert.Equal([2, 1], flow.StepGroups.Select(group => group.AllSteps.Count));

        Run(flow);

        Assert.Equal(["quick", "slow", "last"], _done);
    }

    [Theory]
    [InlineData(FlowFailureTolerance.FallBack, false, "fallback")]
    [InlineData(FlowFailureTolerance.StopExecution, false, "")]
    [InlineData(FlowFailureTolerance.ContinueExecution, false, "next")]
    [InlineData(FlowFailureTolerance.FallBack, true, "fallback")]
    [InlineData(FlowFailureTolerance.ContinueExecution, true, "")] // a cancelled flow ends, whatever the step tolerates
    public void What_follows_a_failure_is_the_steps_choice(FlowFailureTolerance tolerance, bool isCancelled, string expected)
    {
        Exception failure = isCancelled ? new FlowCanceledException() : new InvalidOperationException("broken step");
        var flow = new SequenceFlow(_client)
            .AddNext(() => Task.FromException(failure))
            .WithTolerance(tolerance)
            .AddNext(() => _done.Add("next"))
            .AddFallback(new SequenceFlow(_client).AddNext(() => _done.Add("fallback")));

        Run(flow);

        Assert.Equal(expected, string.Join(", ", _done));
        Assert.Equal(isCancelled ? 0 : 1, _client.Failures.Failures.Count);
    }

    [Fact]
    public void The_first_failing_step_of_a_group_decides_when_all_have_ended()
    {
        var heardMeanwhile = 0;
        var flow = new SequenceFlow(_client)
            .AddNext(async () =>
            {
                await Wait(0.2f, "slow");
                heardMeanwhile = _client.Failures.Failures.Count;
            })
            .AddParallel(() => Fail("stop")).WithTolerance(FlowFailureTolerance.StopExecution)
            .AddParallel(() => Fail("fall back"))
            .AddFallback(new SequenceFlow(_client).AddNext(() => _done.Add("fallback")));

        Run(flow);

        Assert.Equal(["slow"], _done);
        Assert.Equal(2, heardMeanwhile);
    }

    [Fact]
    public void A_step_whose_time_is_up_lets_the_next_one_start()
    {
        var flow = new SequenceFlow(_client).AddNext(() => Wait(5f, "slow"), timeout: 2f).AddNext(() => _done.Add("next"));

        Run(flow);

        Assert.Equal(["next"], _done);
        Assert.Equal(2d, _client.World.Time.UnscaledElapsed, tolerance: 0.05);
    }

    [Fact]
    public void A_flow_without_a_suiting_constructor_is_told_by_name()
    {
        var factory = new FlowFactory(_client);

        Assert.Equal("with 3", factory.Create<CountingFlow>(3).Text);
        Assert.Equal(
            "No suitable constructor found for CountingFlow",
            Assert.ThrowsAny<Exception>(() => factory.Create<CountingFlow>()).Message);
    }

    private void Run(SequenceFlow flow) => _client.Run(flow.ExecuteAsync);

    private static Task Fail(string message) => throw new InvalidOperationException(message);

    private async Task Wait(float seconds, string name)
    {
        await Task.Delay(TimeSpan.FromSeconds(seconds), _client.Time);
        _done.Add(name);
    }

    private sealed class CountingFlow(BaseClient client, int count) : SequenceFlow(client)
    {
        public string Text => $"with {count}";
    }
}
