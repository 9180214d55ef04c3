using Client.Core;
using Client.Core.Controllers;

namespace Tests.Client.Core.Controllers;

public sealed class ControllersTests
{
    private readonly BareClient _client = new();
    private readonly List<string> _heard = [];

    [Fact]
    public void A_new_state_reaches_every_listener_in_turn_and_the_same_one_nobody()
    {
        Register<IFirst>(new Listener(this, "first", seconds: 0.2f));
        Register<ISecond>(new Listener(this, "broken", seconds: -1f));
        Register<IThird>(new Listener(this, "last"));
        var states = new MatchStateController(_client);

        _client.Run(() => states.OnMatchStateChanged(MatchState.None));
        _client.Run(() => states.OnMatchStateChanged(MatchState.MatchStart));
        _client.Run(() => states.OnMatchStateChanged(MatchState.MatchStart));

        Assert.Equal(["first MatchStart", "last MatchStart"], _heard);
        Assert.True(states.IsInState(MatchState.MatchStart));
        Assert.Single(_client.Failures.Failures);
    }

    [Fact]
    public void The_second_phase_starts_all_modules_together_and_tells_of_the_first_failure_when_all_have_ended()
    {
        Register<IFirst>(new Listener(this, "slow", seconds: 0.2f));
        Register<ISecond>(new Listener(this, "broken", seconds: -1f));
        Register<IThird>(new Listener(this, "quick", seconds: 0.1f));
        var app = new AppEventsController(_client.Modules);

        var failure = Assert.Throws<InvalidOperationException>(() => _client.Run(app.GameLoadedAndInitialised));

        Assert.Equal("broken", failure.Message);
        Assert.Equal(["quick loaded", "slow loaded"], _heard);
    }

    [Fact]
    public void The_match_interface_counts_as_hidden_before_it_goes_and_as_shown_after_it_came()
    {
        MatchUIVisibilityController visibility = null!;
        var listener = new Listener(this, "ui") { OnVisibility = () => _heard.Add($"{visibility.IsVisible}") };
        Register<IFirst>(listener);
        visibility = new MatchUIVisibilityController(_client.Modules);

        visibility.OnShowMatchUI();
        visibility.OnHideMatchUI();

        Assert.Equal(["False", "False"], _heard);
    }

    [Fact]
    public void What_a_listener_may_leave_out_is_passed_on_all_the_same()
    {
        var forgotten = from controller in typeof(BaseEventsController).Assembly.GetTypes()
                        where controller.IsSubclassOf(typeof(BaseEventsController)) && !controller.IsAbstract
                        from role in controller.GetInterfaces()
                        from method in controller.GetInterfaceMap(role).TargetMethods
                        where method.DeclaringType != controller
                        select $"{controller.Name} keeps {method.Name} to itself.";

        Assert.Empty(forgotten);
    }

    private void Register<T>(Listener listener)
        where T : class => _client.Modules.Add<T>(listener);

    private interface IFirst;

    private interface ISecond;

    private interface IThird;

    /// <param name="test">Where it notes what it heard.</param>
    /// <param name="name">Its name there.</param>
    /// <param name="seconds">How long it takes; less than nothing fails.</param>
    private sealed class Listener(ControllersTests test, string name, float seconds = 0f)
        : BaseModule(test._client), IMatchStateController, IMatchUIVisibilityController, IFirst, ISecond, IThird
    {
        public Action OnVisibility { get; init; } = () => { };

        public override bool IsModuleEnabled => true;

        public Task OnMatchStateChanged(MatchState state) => Work($"{name} {state}");

        public void OnShowMatchUI() => OnVisibility();

        public void OnHideMatchUI() => OnVisibility();

        protected override Task OnGameLoadedAndInitialised() => Work($"{name} loaded");

        private async Task Work(string done)
        {
            if (seconds < 0f)
            {
                throw new InvalidOperationException(name);
            }

            await Task.Delay(TimeSpan.FromSeconds(seconds), _client.Time);
            test._heard.Add(done);
        }
    }
}
