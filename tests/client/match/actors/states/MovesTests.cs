/*
 * Checks the athletes' parameters in the content against the animator's clips and the list of
 * skills, without starting a game. The tests gather the entries of one kind through All, whatever
 * state they belong to, and compare their times and ranges with what the other asset says. A
 * change to either side alone can make them fail.
 */
using Client.Match;
using Client.Match.Actors.Ball;
using Client.Match.Actors.Parameters;
using Client.Match.Actors.States;
using Client.Match.Actors.States.Goalkeeper;
using Client.Match.Bridge;
using Newtonsoft.Json.Linq;
using Scene.Animation;
using Scene.Assets;

namespace Tests.Client.Match.Actors.States;

/// <summary>What the content says of athletes' moves agrees with itself.</summary>
public sealed class MovesTests
{
    private static readonly ParamsSO Parameters = AssetStore.Shared.Need<ParamsSO>(StateParametersRecord.ParamsSOName);

    [Fact]
    public void Every_flight_covers_its_range_and_ends_soon()
    {
        const float LongestRange = 28f;

        foreach (var play in All<PlayBallParameters>())
        {
            Check(play.BallMovements);
            if (play is PassStateParameters { IsHigh: true } lob)
            {
                Check(lob.AerialHighBallMovements);
            }
        }

        // The ranges must begin at 0, join without gap or overlap and end at 1. The comparison is
        // exact, so each From has to equal the To before it.
        static void Check(List<BallRangeParameters> movements)
        {
            var end = 0f;
            foreach (var movement in movements)
            {
                Assert.Equal(end, movement.From);
                end = movement.To;
                // The square root shows that To is a share of the squared range: 0.25 stands for
                // 14 of the 28 units, which a flight must cover within 1.7 seconds, so at a speed
                // of at least about 8.3.
                Assert.InRange(LongestRange * MathF.Sqrt(end) / movement.Flight.Speed, 0f, 1.7f);
            }

            Assert.Equal(1f, end);
        }
    }

    /// <summary>A clip begins so that foot and ball meet when the rules say so: both count from the trigger.</summary>
    [Fact]
    public void Foot_and_ball_meet_when_the_rules_have_them_meet()
    {
        var animator = AssetStore.Shared.Need<AnimatorDefinition>("athlete");
        Check("Pass", ActionState.Pass, All<PassStateParameters>());
        Check("Kick", ActionState.Kick, All<KickStateParameters>());

        void Check(string usual, ActionState state, IEnumerable<PlayBallParameters> plays)
        {
            foreach (var play in plays)
            {
                var isSkill = play.SkillTrigger != ActionSkillTrigger.Default;
                // A skill's animator state tells its clips apart by the number of the action
                // state, the usual ones by 1 for high and 0 for flat.
                var value = isSkill ? (float)state : play.IsHigh ? 1f : 0f;
                var choices = animator.StateById(isSkill ? play.SkillTrigger.ToString() : usual).Choices;
                // Single also fails if two clips share the value, when it would be unclear which
                // one is shown.
                var clip = choices.Single(choice => choice.Value == value);
                // A clip without a contact time is compared with the delay itself and so passes.
                Assert.Equal(play.BallContactDelay, clip.ContactAt ?? play.BallContactDelay);
            }
        }
    }

    [Fact]
    public void Keeper_and_ball_meet_when_the_rules_have_them_meet()
    {
        var clips = AssetStore.Shared.Need<AnimatorDefinition>("athlete").StateById("Gk_Save_State").Choices;
        var saves = All<GKSaveParameters>().SelectMany(keeper => keeper.PrioritizedActions);
        // A miss has no contact to compare.
        foreach (var save in saves.Where(save => save.ActionOutcome != ExecuteActionOutcome.Miss))
        {
            // Compared by the beginning of the name, so one save can have several clips, and all
            // of them must agree with it.
            var own = clips.Where(choice => choice.Clip.StartsWith(save.AnimationName, StringComparison.Ordinal)).ToList();
            // Needed because Assert.All would accept an empty list, and a save without a clip
            // would go unnoticed.
            Assert.NotEmpty(own);
            Assert.All(own, choice => Assert.Equal((save.ImpactTime, save.AnimationLength), (choice.ContactAt, choice.Length)));
        }
    }

    [Fact]
    public void Every_skill_that_has_a_button_has_a_look()
    {
        var skills = JObject.Parse(File.ReadAllText(Path.Combine(AssetStore.Shared.Root, "game", "ActionCardsData.json")))["skills"]!;
        // A lookup gives an empty group for an unknown id, so a skill without an entry fails in
        // Assert.Single, as does one with two entries.
        var known = Parameters.Parameters
            .SelectMany(state => state.Parameters)
            .ToLookup(pair => pair.Description.ActionId, pair => pair.Value.SkillIcon);
        Assert.All(skills.Where(skill => !(bool)skill["isPassive"]!), skill => Assert.NotNull(Assert.Single(known[(string)skill["id"]!])));
    }

    /// <summary>
    /// OfType takes derived types too, so asking for PlayBallParameters gives passes and kicks
    /// alike.
    /// </summary>
    private static IEnumerable<T> All<T>()
        where T : StateParameters => Parameters.Parameters.SelectMany(state => state.Parameters).Select(pair => pair.Value).OfType<T>();
}
