using Engine.Actions.Execute;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Newtonsoft.Json;

namespace Tests.Engine.Actions;

public sealed class BuffTests
{
    [Fact]
    public void A_skills_buffs_fire_at_its_collision()
    {
        AthleteActionType[] atTackle = [AthleteActionType.Tackle];
        var skill = new ChallengeAttemptActionData(
            ActionDataType.ChallengeAttempt, "skill:crash", AthleteActionType.TackleIntent, ChallengeActionType.Tackle, "power",
            [
                TestPitch.Level(
                    BoardActionOutcomeType.Catch, cooldown: 10, new BoostSelfBuffTemplate(atTackle, 0.5f, 4),
                    new SmashTargetBuffTemplate(atTackle, -0.3f, 4), new BoostSelfBuffTemplate([AthleteActionType.Press], 2, 4)),
            ],
            null, "crash");
        var holder = TestMatch.Home(AthleteRole.Striker, 20, 13);
        var tackler = TestMatch.Away(AthleteRole.Defender, 22, 13, power: 1000, new AthleteSkillData("skill:crash", 1));
        var match = new TestMatch(TestPitch.CreateConfig(skill), holder, tackler).WithBall(holder);

        var action = new AthleteAction("skill:crash", 1, AthleteActionType.TackleIntent, tackler.Id, holder.Cords);
        var tackle = match.Control.ExecuteAction(action, match.View()).Value!.OfType<IntentChallengeAttemptEvent>().Single();
        Assert.Null(match.Control.AthleteBuffStateComplete(tackler.Id));

        var buffs = match.Collide(tackle).OfType<AthleteBuffEvent>();

        Assert.Equal([(tackler.Id, 0.5f), (holder.Id, -0.3f)], buffs.Select(buff => (buff.AthleteId, buff.Factor)));
        Assert.Equal(new AthleteBuffState(tackler.Id, 1.5f, 4), match.Control.AthleteBuffStateComplete(tackler.Id));
        Assert.Equal(new AthleteBuffState(holder.Id, 0.7f, 4), match.Control.AthleteBuffStateComplete(holder.Id));
    }

    [Theory]
    [InlineData(1f, 0f)]
    [InlineData(3f, 1.5f, 1f)] // never above 3
    [InlineData(0.05f, -0.7f, -0.5f)] // never below 0.05
    [InlineData(1.2f, 0.5f, -0.3f)]
    public void All_buffs_together_make_one_factor(float expected, params float[] factors)
    {
        var athlete = TestMatch.Home(AthleteRole.Striker, 20, 13);
        foreach (var factor in factors)
        {
            athlete.AddBuff(new AthleteBuffData(AthleteBuffType.BoostSelf, factor, startAt: 50, endAt: 40));
        }

        Assert.Equal(expected, BuffsEvaluator.Eval(athlete, timeLeft: 50), 5);
        Assert.Equal(1, BuffsEvaluator.Eval(athlete, timeLeft: 39.5f));
    }

    [Theory]
    [InlineData("""{"type":"smash-target","factor":0.2}""", "Factor must be negative")]
    [InlineData("""{"type":"boost-self"}""", "Factor must be positive")]
    [InlineData("""{"factor":1}""", "Unknown AthleteBuffType")]
    [InlineData("""{"type":"boost","factor":1}""", "Unrecognized enum: boost")]
    public void A_buff_that_makes_no_sense_is_not_read(string json, string message) =>
        Assert.Equal(message, Assert.ThrowsAny<Exception>(() => JsonConvert.DeserializeObject<ActionBuffTemplateData>(json)).Message);

    [Fact]
    public void A_buff_is_read_with_all_that_it_says()
    {
        const string Json = """{"type":"smash-opponents","triggers":["pass-grounded"],"factor":-0.5,"duration":3.0,"radius":4}""";

        var buff = Assert.IsType<SmashOpponentsBuffTemplate>(JsonConvert.DeserializeObject<ActionBuffTemplateData>(Json));

        Assert.Equal((-0.5f, 3f, 4f), (buff.Factor, buff.Duration, buff.Radius));
        Assert.Equal([AthleteActionType.PassGrounded], buff.Triggers);
    }
}
