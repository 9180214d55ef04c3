/*
 * Checks the configuration types, both built in code and read through Newtonsoft.Json: action
 * ranges, the catalogue that demands full coverage, action definitions, gesture order and display
 * names. Several tests ask questions of one static range, so they depend on its methods returning
 * new values and leaving it as it was. The tests of broken data compare exception messages, mostly
 * word for word, so rewording a message in the engine breaks them.
 */
using System.Numerics;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots;
using Newtonsoft.Json;

namespace Tests.Engine.Board;

public sealed class ConfigTests
{
    /// <summary>
    /// The first sector wraps through north, from 300 over 0 to 60, and the second takes the other
    /// directions. Factors are listed by distance, starting at one tile: (0, -3) lies north at
    /// distance 3 and reads the third factor, 0.5.
    /// </summary>
    private static readonly ActionRangeData Range = new(
        [new([0, 0, 0.5f, 1], 300, 60), new([1, 1, 1, 1, 1, 1, 1], 61, 299)], worldRotation: 0, center: 0.7f);

    /// <summary>
    /// The zero vector has no direction and reads the center factor. (3, 4) is five tiles away to
    /// the south-east, so it falls in the second sector, where all seven factors are 1.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 0.7f)]
    [InlineData(0, -3, 0.5f)]
    [InlineData(0, -5, 0)] // beyond the sector
    [InlineData(3, 4, 1)]
    public void A_range_knows_a_factor_for_each_direction_and_distance(float x, float y, float expected) =>
        Assert.Equal(expected, Range.GetFactor(new Vector2(x, y)));

    [Fact]
    public void A_range_turns_with_its_athlete()
    {
        // The turn moves the wrapped sector to 30 through 150. East is 90, so (3, 0) now reads 0.5
        // where the unturned range would give 1.
        var turned = Range.Rotate(90);

        Assert.Equal(0.5f, turned.GetFactor(new Vector2(3, 0)));
        // The argument is the whole rotation and is not added to the turn already made. With 180
        // degrees the sector would cover 120 to 240, and this point would read 1.
        Assert.Equal(0.5f, turned.RotatedHeatMap(90).GetHeat(new Vector2(3, 0)));
        // Asked of the shared range to show that Rotate left it alone. North has its first factor
        // above zero at distance 3 and its last at 4.
        Assert.Equal(new ActionAngleRangeData(3, 4), Range.GetRangeRadius(0));
    }

    [Fact]
    public void Data_cannot_turn_a_range()
    {
        const string Json = """{"center":0.5,"ranges":[{"factors":[1],"fromAngle":0,"toAngle":359}],"worldRotation":90}""";
        var range = JsonConvert.DeserializeObject<ActionRangeData>(Json)!;

        // The rotation of 90 in the JSON is ignored and stays 0, while the center is read. A
        // single factor gives a radius of 1.
        Assert.Equal((0, 0.5f, 1), (range.WorldRotation, range.Center, range.GetMaxRadius()));
    }

    /// <summary>
    /// East has seven factors. A target at 7.9 stays where it is, but one at 8.2 is pulled back to
    /// 7.
    /// </summary>
    [Theory]
    [InlineData(7.9f, 7.9f)]
    [InlineData(8.2f, 7)]
    public void A_target_out_of_reach_is_drawn_in(float distance, float expected) =>
        Assert.Equal(new Vector2(expected, 0), Range.GetInside(Vector2.Zero, new Vector2(distance, 0)));

    /// <summary>
    /// Both ends of a sector are inclusive, so 179 and 180 join up, while a start at 181 leaves
    /// direction 180 open. In the last case 302 to 359 stay uncovered.
    /// </summary>
    [Theory]
    [InlineData(0, 179, 180, 359, true)]
    [InlineData(0, 179, 181, 359, false)]
    [InlineData(0, 359, 0, 359, true)]
    [InlineData(0, 300, 100, 301, false)] // enough degrees in all, and still a gap
    public void A_range_covers_every_direction(int from1, int to1, int from2, int to2, bool isWhole)
    {
        var range = new ActionRangeData([new([1], from1, to1), new([1], from2, to2)], 0, 1);
        // The catalogue does the check, not the range, which is built outside the recorded call.
        // Without an exception the message is null, which is what a whole circle expects.
        var error = Record.Exception(() => new ActionsRangeCatalogConfig(new() { [ActionRangeType.PassGroundedShort] = range }));

        Assert.Equal(isWhole ? null : "PassGroundedShort must cover 360 degrees", error?.Message);
    }

    /// <summary>
    /// Missing, null and empty values each have their own message. ThrowsAny accepts every
    /// exception class, so only the text is fixed here.
    /// </summary>
    [Theory]
    [InlineData("""{"name":"x"}""", "id is required but missing.")]
    [InlineData("""{"id":"x","name":"x","type":"challenge-attempt"}""", "formula is required but missing.")]
    [InlineData("""{"id":"x","name":"x","type":"attempt"}""", "Unrecognized enum: attempt")]
    [InlineData("""{"id":"x","name":"x","execute-type":"Run"}""", "Unrecognized enum: Run")] // the member's name is no wire string
    [InlineData("""{"id":"x","name":"x","levels":[{"range-type":"move"}]}""", "success is required but missing.")]
    [InlineData("""{"id":"x","name":"x","levels":[{"success":null}]}""", "success must not be null.")]
    [InlineData("""{"id":"x","name":"x","levels":null}""", "levels must not be null.")]
    [InlineData("""{"id":"x","name":"x","levels":[{"success":[]}]}""", "success must not be empty.")]
    [InlineData("""{"id":"x","name":"x","levels":[]}""", "levels must not be empty.")]
    public void A_broken_action_is_refused_with_the_reason(string json, string expected) =>
        Assert.Equal(expected, Assert.ThrowsAny<Exception>(() => JsonConvert.DeserializeObject<AthleteActionData>(json)).Message);

    [Fact]
    public void A_formula_may_not_be_a_trap_for_its_parser()
    {
        // The brackets balance, so it is their depth of 21 that gets the formula refused.
        var formula = $"{new string('(', 21)}1{new string(')', 21)}";
        var json = $$"""{"id":"x","name":"x","type":"challenge-attempt","levels":[],"formula":"{{formula}}"}""";

        Assert.Contains("formula", Assert.ThrowsAny<Exception>(() => JsonConvert.DeserializeObject<AthleteActionData>(json)).Message);
    }

    [Fact]
    public void A_level_gives_its_factor_as_the_surplus()
    {
        const string Json =
            """
            {"id":"x","name":"x","type":"challenge-invoke","execute-type":"tackle-intent","formula":"power",
             "levels":[
              {"success":[{"outcome":"pass"}],"factor":0.25,"buffs":null},
              {"range-type":"move","success":[{"outcome":"pass","weight":3}],"cooldown":2}]}
            """;
        var action = Assert.IsType<ChallengeInvokerActionData>(JsonConvert.DeserializeObject<AthleteActionData>(Json));

        // Levels count from 1. A factor of 0.25 becomes 1.25 and a missing one becomes 1; range
        // type, cooldown and weight fall back to Hold, 0 and 1.
        Assert.Equal((1.25f, 0f, ActionRangeType.Hold, 1), Values(action.Level(1)));
        Assert.Equal((1f, 2f, ActionRangeType.Move, 3), Values(action.Level(2)));
        Assert.Empty(action.Level(1).Buffs);
        // The factors are multiplied, 1.2 by 0.5, and appended to the formula as text. Very small
        // ones appear in exponent form, and null counts as 1.
        Assert.Equal("power * 0.6", action.FactorFormula([1.2f, 0.5f]));
        Assert.Equal("power * 1E-05", action.FactorFormula([0.00001f]));
        Assert.Equal("power * 1", action.FactorFormula(null));

        static (float, float, ActionRangeType, int) Values(OutcomeActionLevelData level) =>
            (level.Factor, level.Cooldown, level.RangeType, level.Success[0].Weight);
    }

    [Theory]
    [InlineData(AthleteActionType.TapPassGroundedGentle, "core:pass-grounded-intent")]
    [InlineData(AthleteActionType.TapTackle, "core:tackle-intent")]
    [InlineData(AthleteActionType.TapShot, "core:tap-shot")]
    [InlineData(AthleteActionType.Run, "core:run")]
    public void A_button_is_served_by_the_action_behind_it(AthleteActionType type, string expected) =>
        Assert.Equal(expected, ActionsCatalogConfig.GetCoreActionId(type));

    [Fact]
    public void The_lightest_gesture_comes_first_and_equals_keep_their_order()
    {
        // Gestures without a weight here come before those with weight 1 or 2, and keep the order
        // in which they were passed in.
        var catalog = new ActionsCatalogConfig(
            [], [], new() { [AthleteGestureType.Exhausted] = 2, [AthleteGestureType.WaveToPass] = 1 }, []);

        Assert.Equal(
            [
                AthleteGestureType.TackleGetReady, AthleteGestureType.GoalieGetReady,
                AthleteGestureType.WaveToPass, AthleteGestureType.Exhausted,
            ],
            catalog.PrioritizeGestures(
            [
                AthleteGestureType.Exhausted, AthleteGestureType.TackleGetReady,
                AthleteGestureType.WaveToPass, AthleteGestureType.GoalieGetReady,
            ]));
    }

    [Fact]
    public void Names_of_the_data_can_be_made_readable()
    {
        Assert.Equal("move To Ring", "moveTo_ring".ToNiceDisplay());
        Assert.Equal("Pass Grounded Intent", "pass-grounded-intent".Humanize());
    }
}
