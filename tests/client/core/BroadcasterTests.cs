using Client.Core;
using Scene;

namespace Tests.Client.Core;

public sealed class BroadcasterTests
{
    private readonly FailureLog _failures = new();
    private readonly Broadcaster _bus;
    private readonly List<string> _heard = [];

    public BroadcasterTests() => _bus = new Broadcaster(_failures);

    [Fact]
    public void A_failing_listener_is_noted_and_the_others_hear_the_event()
    {
        _bus.Add<string>(text => _heard.Add($"first {text}"));
        _bus.Add<string>(_ => throw new InvalidOperationException("broken"));
        _bus.Add<string>(text => _heard.Add($"last {text}"));

        _bus.Broadcast("goal");

        Assert.Equal(["first goal", "last goal"], _heard);
        Assert.Equal("broken", Assert.Single(_failures.Failures).Exception.Message);
    }

    [Fact]
    public void Events_go_by_the_type_that_the_call_names()
    {
        _bus.Add<object>(_ => _heard.Add("object"));
        _bus.Add<string>(_ => _heard.Add("string"));

        _bus.Broadcast<object>("goal");

        Assert.Equal(["object"], _heard);
    }

    [Fact]
    public void Who_comes_or_goes_during_a_broadcast_counts_from_the_next_one_on()
    {
        Action<int> late = _ => _heard.Add("late");
        _bus.Add<int>(_ => _bus.Add(late));
        _bus.Add<int>(_ => _heard.Add("other"));

        _bus.Broadcast(1);
        Assert.Equal(["other"], _heard);

        _bus.Remove(late);
        _bus.Remove(late);
        _bus.Broadcast(2);
        Assert.Equal(["other", "other"], _heard);
    }

    [Fact]
    public void A_single_listener_hears_those_that_it_adds_in_the_same_broadcast()
    {
        _bus.Add<int>(_ => _bus.Add<int>(_ => _heard.Add("added")));

        _bus.Broadcast(1);

        Assert.Equal(["added"], _heard);
    }

    [Fact]
    public void Events_without_a_content_go_by_their_name()
    {
        var bus = new EnumBroadcaster<DayOfWeek>(_failures);
        bus.Add(DayOfWeek.Sunday, () => throw new InvalidOperationException("broken"));
        bus.Add(DayOfWeek.Sunday, () => bus.Add(DayOfWeek.Sunday, () => _heard.Add("added")));
        bus.Add(DayOfWeek.Monday, () => _heard.Add("Monday"));

        bus.Broadcast(DayOfWeek.Sunday);

        Assert.Equal(["added"], _heard);
        Assert.Single(_failures.Failures);
    }
}
