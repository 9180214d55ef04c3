/*
 * Sends buffs into a started client and checks how they are counted, announced and shown. Give
 * hands an event to the events controller; the buff module then broadcasts start and stop, which
 * the constructor writes to _told as short texts, and views tied to the same athlete ID show
 * effect, sign and percentage. Tests of the view therefore create the athlete and set the ID
 * before they call Give. A buff from Give has a duration of 4, which is 240 steps, and the waits
 * are chosen to fall before or after that.
 */
using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Match.Bridge;
using Client.Match.Presentation.Buffs;
using Client.Ui.Sound.Effects;
using Scene;
using Scene.Layout;
using Scene.Objects;
using Scene.Rendering;
using Scene.Widgets;

namespace Tests.Client.Match.Presentation;

public sealed class BuffTests : IDisposable
{
    private readonly TestClient _game = new TestClient().UntilStarted();
    /// <summary>
    /// What was broadcast, in order, such as "anna 0.2" for a start and "anna over" for a stop.
    /// </summary>
    private readonly List<string> _told = [];

    public BuffTests()
    {
        var bus = ((IModule)_game.Module<IBuffModule>()).Broadcaster;
        // Two decimals at most, so the difference between two factors reads as 0.1 without the
        // small error of float arithmetic.
        bus.Add<StartBuffEvent>(e => _told.Add($"{e.BuffData.AthleteId} {e.BuffData.Factor:0.##}"));
        bus.Add<StopBuffEvent>(e => _told.Add($"{e.BuffData.AthleteId} over"));
    }

    [Fact]
    public void A_second_buff_tells_what_it_changes_and_counts_anew()
    {
        Give("anna", 0.2f);
        Give("bert", -0.15f);
        // Half of the duration. Anna's second buff starts her time anew, to about step 360, while
        // Bert's ends at 240; hence his end comes first.
        _game.Step(2 * 60);
        Give("anna", 0.3f);
        _game.Until(() => _told.Contains("anna over"));

        // The second start tells the change and not the new total: 0.3 - 0.2 = 0.1. Anna's end is
        // told once for both.
        Assert.Equal(["anna 0.2", "bert -0.15", "anna 0.1", "bert over", "anna over"], _told);
    }

    [Fact]
    public void Buffs_rest_with_the_match_clock_and_end_with_the_match()
    {
        var clock = _game.Root.Controllers.Get<IMatchTimerController>();
        Give("anna", 0.2f);
        _game.Step(60);
        _game.Do(clock.OnPaused);
        // A whole minute of steps, fifteen times the duration, so a buff that did not rest with
        // the clock would surely be over.
        _game.Step(60 * 60);
        Assert.DoesNotContain("anna over", _told);

        // Sets the module up anew, which has to drop the resting buff without a word.
        _game.Complete(() => _game.Module<IBuffModule>().Setup());
        _game.Do(clock.OnPlayed);
        Give("anna", 0.2f);
        // The full 0.2 shows that the old buff is gone: were it still counted, the change would be
        // 0.2 - 0.2 = 0.
        Assert.Equal(["anna 0.2", "anna 0.2"], _told);
    }

    [Theory]
    [InlineData(BuffType.BoostTeammate, 0.2f, "buff", "20%", true)]
    [InlineData(BuffType.SmashTarget, -0.15f, "deBuff", "-15%", false)]
    public void An_athlete_shows_it(BuffType type, float factor, string effect, string text, bool isTeams)
    {
        SceneObject athlete = null!;
        _game.Do(() =>
        {
            athlete = _game.World.Views.Create("match/actors/athlete_core");
            athlete.GetComponent<GBAthleteBuff>()!.SetAthleteId("anna");
            athlete.GetComponent<GBAthleteBuff>()!.SetTeamColor(Color.White);
        });

        Give("anna", factor, type);
        _game.Until(() => athlete.Find("textPlace")!.IsActive);

        Assert.True(athlete.Find(effect)!.IsActive);
        Assert.Equal(text, athlete.Find("percent")!.GetComponent<Label>()!.Text);
        // The alpha is set to 1 before comparing, so a mark that is partly transparent still
        // counts as the team's white.
        Assert.Equal(isTeams, athlete.Find(effect)!.GetComponentInChildren<GroundMark>()!.Color.WithAlpha(1f) == Color.White);
        // The effect has to vanish by itself when the buff runs out.
        _game.Until(() => !athlete.Find(effect)!.IsActive);
    }

    [Fact]
    public void An_athlete_has_the_effects_of_the_last_skill_only()
    {
        SceneObject athlete = null!;
        _game.Do(() =>
        {
            athlete = _game.World.Views.Create("match/actors/athlete_core");
            athlete.GetComponent<GBAthleteBuff>()!.SetAthleteId("anna");
        });

        Give("anna", 0.2f, BuffType.BoostTeammate, "skill:moonball");
        _game.Step(60);
        Assert.Equal(["MoonballBuff", "buff"], Shown());

        // Comes a second after the first, which would have three more to run, so its effects must
        // give way and not merely end.
        Give("anna", -0.15f, BuffType.SmashTarget, "skill:steamroller");
        _game.Step(60);
        Assert.Equal(["DizzyBuff", "deBuff"], Shown());
        _game.Until(() => !Shown().Any());

        // Counts a child only if it is active, belongs to one of the two kinds of effect and has
        // something below it; an empty holder shows nothing. Sorting makes the result independent
        // of the order of the children.
        IEnumerable<string> Shown() => athlete.Children
            .Where(child => child.IsActive
                && (child.GetComponent<GBVFXBuffController>() ?? (Component?)child.GetComponent<BuffStartParams>()) is not null
                && child.Children.Count > 0)
            .Select(child => child.Name)
            .Order();
    }

    [Fact]
    public void In_a_duel_each_sign_stands_on_its_athletes_own_side()
    {
        var signs = new List<RectTransform>();
        // Anna and Bert stand one unit apart and form the duel; Carl is three units from Bert and
        // serves as the one who stands alone.
        foreach (var (name, x) in new[] { ("anna", 0f), ("bert", 1f), ("carl", 4f) })
        {
            _game.Do(() =>
            {
                var athlete = _game.World.Views.Create("match/actors/athlete_core");
                athlete.Transform.Position = Vector3.UnitX * x;
                athlete.GetComponent<GBAthleteBuff>()!.SetAthleteId(name);
                signs.Add(athlete.Find("sign")!.GetComponent<RectTransform>()!);
            });
        }

        Give("anna", 0.2f);
        Give("bert", -0.2f, BuffType.SmashTarget);
        Give("carl", 0.2f);
        _game.Step(60);

        // The signs are in the order of creation: Anna's is to the left, away from Bert, Bert's to
        // the right, and Carl's stays on the right as well.
        Assert.Equal([-1, 1, 1], signs.Select(sign => Math.Sign(sign.AnchoredPosition.X)));
    }

    [Fact]
    public void The_change_that_a_second_skill_brings_is_read_as_long_as_that_of_the_first()
    {
        SceneObject athlete = null!;
        _game.Do(() =>
        {
            athlete = _game.World.Views.Create("match/actors/athlete_core");
            athlete.GetComponent<GBAthleteBuff>()!.SetAthleteId("anna");
        });

        Give("anna", 0.2f);
        // Measures how long the text stays for a first buff, so the test needs no fixed number.
        var usual = CountSteps();

        Give("anna", 0.3f);
        _game.Until(() => athlete.Find("textPlace")!.IsActive);
        // Stops in the middle of the text. If usual were 60, some 30 steps would be left, and the
        // next buff has to bring them back to 60.
        _game.Step(usual / 2);
        Give("anna", 0.5f);
        _game.Step();
        Assert.Equal(usual, CountSteps());

        int CountSteps()
        {
            // Waits for the text first; otherwise the loop could end at once and give zero.
            _game.Until(() => athlete.Find("textPlace")!.IsActive);
            var steps = 0;
            for (; athlete.Find("textPlace")!.IsActive; steps++)
            {
                _game.Step();
            }

            return steps;
        }
    }

    [Fact]
    public void A_skill_that_reaches_several_spreads_over_the_ground_once()
    {
        _game.StartMatch(playsItself: true);
        _game.Do(() =>
        {
            // Goes to the broadcaster directly, with the same event twice in one go, as for a
            // skill that reaches two athletes.
            var bus = ((IModule)_game.Module<IBuffModule>()).Broadcaster;
            bus.Broadcast(new DisplayAreaBuffEvent(IsBuff: true, "anna", new Vector3(3f, 0f, 1f)));
            bus.Broadcast(new DisplayAreaBuffEvent(IsBuff: true, "anna", new Vector3(3f, 0f, 1f)));
        });

        var area = Assert.Single(_game.World.All<GBAreaBuff>());
        Assert.Equal(new Vector3(3f, 0f, 1f), area.Transform.Position);
        Assert.Equal("buffEvent", Assert.Single(area.SceneObject.Children, effect => effect.IsActive).Name);
        _game.Step(10);
        var ring = area.SceneObject.GetComponentsInChildren<GroundMark>().Single();
        // Catches the ring while it spreads: after ten steps it has grown to at least 1 and is
        // still below 4.9.
        Assert.InRange(ring.Radius, 1f, 4.9f);
        _game.Until(() => _game.World.All<GBAreaBuff>().Count == 0);

        // Both views take turns; the third time one spreads anew.
        for (var i = 0; i < 2; i++)
        {
            var boost = new DisplayAreaBuffEvent(IsBuff: true, "anna", Vector3.Zero);
            _game.Do(() => ((IModule)_game.Module<IBuffModule>()).Broadcaster.Broadcast(boost));
            _game.Step(10);
            Assert.InRange(_game.World.All<GBAreaBuff>()[0].SceneObject.GetComponentsInChildren<GroundMark>().Single().Radius, 1f, 4.9f);
            _game.Until(() => _game.World.All<GBAreaBuff>().Count == 0);
        }
    }

    public void Dispose() => _game.Dispose();

    /// <summary>
    /// Enters at the events controller, so the whole way to the view is tested. The same ID is
    /// given as the athlete throughout, and the factor is a share: 0.2 is shown as 20%.
    /// </summary>
    private void Give(string athlete, float factor, BuffType type = BuffType.BoostSelf, string skill = "skill:laser") => _game.Do(() =>
        _game.Root.Controllers.Get<IGPEEventsController>().OnEventReceived(new GPEEventDataWithData<BuffEventData>(
            GPEeventType.Buff, athlete, new BuffEventData(athlete, "Pass", type, athlete, skill, factor, Duration: 4f))));
}
