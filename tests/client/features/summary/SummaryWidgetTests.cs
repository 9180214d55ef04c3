using Client.Core.Records;
using Client.Features.Missions;
using Client.Features.Summary.Widgets;
using Client.Server;
using Client.Ui.Widgets;
using Newtonsoft.Json.Linq;

namespace Tests.Client.Features.Summary;

/// <summary>What the widgets after a match are told, by the names that their views know.</summary>
public sealed class SummaryWidgetTests
{
    private const string Gems = """{ "type": "currencies", "packAsset": "gem_m_guaranteed", "currencies": { "gem": {}, "energy": {} } }""";
    private const string Stars = """{ "type": "currencies", "packAsset": "mission_athlete_xp_l", "currencies": { "athlete_xp": {} } }""";
    private const string Pack = """{ "type": "skills-packs", "rarity": "epic" }""";
    private const string Athlete = """{ "type": "athlete", "athlete": { "id": "a", "skillz": { "super": 2, "mythic": 1 } } }""";

    [Theory]
    [InlineData(Gems + "," + Athlete, "RewardsAmount", 3)]
    [InlineData(Gems + "," + Athlete, "HasGuaranteedGemsAndEnergy", true)]
    [InlineData(Gems + "," + Athlete, "HasGuaranteedEnergy", false)]
    [InlineData(Gems + "," + Athlete, "HasWageredReward", false)]
    [InlineData(Stars, "HasWageredAthleteXP", true)]
    [InlineData(Stars, "WageredRewardSize", 3)]
    [InlineData(Pack + "," + Pack + "," + Stars, "RewardsAmount", 2)]
    [InlineData(Pack + "," + Pack + "," + Stars, "SecondSkillsPackRarity", 2)]
    [InlineData(Pack + "," + Gems + "," + Athlete + "," + Stars, "RewardsAmount", 0)] // more than there is room for
    [InlineData(Athlete, "AthleteSkillRarity1", 3)]
    [InlineData(Athlete, "AthleteSkillBadgeActive0", true)]
    [InlineData(Athlete, "AthleteSkillActive2", false)]
    public void A_mission_tells_what_it_brings(string packs, string name, object expected)
    {
        var widget = MapDrills($"\"progression\": {{ \"current\": {{ \"mission\": {Mission("1", packs)} }} }}");
        Assert.Equal(expected, Token(widget, $"Current{name}"));
    }

    [Fact]
    public void The_mission_that_the_match_has_completed_is_claimed_first_and_what_cannot_be_claimed_not_at_all()
    {
        var claims = string.Join(',', new[] { "1", "2", "none", "3" }.Select(id =>
        {
            var take = id == "none" ? string.Empty : $"{{ \"action\": \"claim_prizes\", \"sig\": \"{id}\" }}";
            return $"{{ \"mission\": {Mission(id)}, \"cta\": [{take}] }}";
        }));
        var widget = MapDrills(
            $"\"progression\": {{ \"current\": {{ \"mission\": {Mission("3")} }} }}, \"claim\": {{ \"claims\": [{claims}] }}");

        var signatures = widget!.GetFieldData<List<List<FieldData>>>("claims_list")!
            .Select(claim => claim.Find(field => field.Id == "claim_signature")!.Token);
        Assert.Equal(["3", "1", "2"], signatures);
    }

    [Theory]
    [InlineData(true, false, "is_unlocked")]
    [InlineData(false, true, "is_locked")]
    [InlineData(true, true, "is_unlocking")]
    public void A_lock_springs_off_when_there_is_something_behind_it(bool hasProgression, bool isLocked, string expected)
    {
        string?[] parts =
        [
            hasProgression ? $"\"progression\": {{ \"current\": {{ \"mission\": {Mission("1")} }} }}" : null,
            isLocked ? "\"locked\": { \"unlockAtRank\": 4 }" : null,
        ];
        var widget = MapDrills(string.Join(',', parts.OfType<string>()));

        string[] states = ["is_locked", "is_unlocking", "is_unlocked"];
        Assert.Equal([expected], states.Where(state => widget!.GetFieldData<bool>(state)));
        Assert.Equal(isLocked ? "4" : null, Token(widget, "unlock_at_rank"));
    }

    [Theory]
    [InlineData(8, 9, "from_one_digit_to_two_digits", true)]
    [InlineData(8, 9, "is_rank_up", true)]
    [InlineData(8, 9, "new_rank_value_first_digit", 1)]
    [InlineData(8, 9, "new_rank_value_second_digit", 0)]
    [InlineData(3, 3, "is_rank_up", false)]
    [InlineData(3, 3, "prev_has_secure_rank_mark", null)]
    [InlineData(3, 3, "previous_amount_of_packs", 2)] // a room is no pack
    [InlineData(3, 3, "PreviousHasGuaranteedGemsAndEnergy", true)]
    [InlineData(3, 3, "PreviousHasGuaranteedGems", false)]
    public async Task A_rank_tells_where_it_stood_and_what_it_brings(int before, int after, string name, object? expected)
    {
        var json = $$"""
            { "payload": {
              "prev": { "rank": {{before}}, "points": 90, "rankUpPoints": 100,
                "packs": [{{Stars}}, { "type": "unlock-feature" }, {{Gems}}] },
              "current": { "rank": {{after}}, "points": 10, "rankUpPoints": 100 } } }
            """;
        var widget = await new MatchSummaryLeagueProgressionWidgetMapper(athletes: null!).MapAsync(Read(json));
        Assert.Equal(expected, Token(widget, name));
    }

    [Theory]
    [InlineData(8, 95, 5)]
    [InlineData(9, 10, 20)] // 10 to the new rank, and 10 there
    [InlineData(9, 95, 105)] // more than the whole rank
    [InlineData(8, 10, 20)] // the last rank can be won again
    public async Task A_match_brings_all_points_that_lie_between_before_and_after(int rank, int points, int expected)
    {
        var json = $$"""
            { "payload": {
              "prev": { "rank": 8, "points": 90, "rankUpPoints": 100 },
              "current": { "rank": {{rank}}, "points": {{points}}, "rankUpPoints": 100 } } }
            """;
        var widget = await new MatchSummaryLeagueProgressionWidgetMapper(athletes: null!).MapAsync(Read(json));
        Assert.Equal(expected, Token(widget, "gained_points"));
    }

    [Theory]
    [InlineData("""{ "type": "pointsGained" }, { "type": "eligibilityGained" }""", "WidgetState", TournamentWidgetState.InTournament)]
    [InlineData("""{ "type": "milestoneUpdated" }""", "WidgetState", null)]
    [InlineData("""{ "type": "eligibilityGained", "threshold": 9, "points": { "current": 7 } }""", "ineligible_get_points_text", "Get 2")]
    [InlineData("""{ "type": "eligibilityGained", "threshold": 9, "points": { "current": 12 } }""", "ineligible_get_points_text", "Get 0")]
    [InlineData("""{ "type": "eligibilityPassed", "threshold": 5, "points": { "current": 5 } }""", "ineligible_to_join_text", "")]
    [InlineData("""{ "type": "eligibilityPassed", "threshold": 5, "points": { "current": 5 } }""", "previousTournamentPoints", 2)]
    [InlineData("""{ "type": "pointsGained", "points": { "current": 55, "previous": 40 } }""", "progress_points_text", "+ 15")]
    [InlineData("""{ "type": "pointsGained", "points": { "current": 40, "previous": 40 } }""", "progress_trophy_img", false)]
    [InlineData("""{ "type": "eligibilityGained" }, { "type": "pointsGained" }""", "tournament_ineligible_card", true)]
    public void The_first_event_that_says_where_the_player_stands_in_the_cup_counts(string events, string name, object? expected)
    {
        var json = $"{{ \"payload\": {{ \"payload\": {{ \"events\": [{events}] }} }} }}";
        var widget = new MatchSummaryTournamentWidgetMapper().Map(Read(json));
        Assert.Equal(expected, Token(widget, name));
    }

    private static WidgetData? MapDrills(string payload) =>
        new MatchSummaryDrillzWidgetMapper(new Dictionary<string, MissionDescriptions>()).Map(Read($"{{ \"payload\": {{ {payload} }} }}"));

    private static string Mission(string id, string packs = "") =>
        $"{{ \"id\": \"{id}\", \"progress\": {{ \"type\": \"goals\", \"to\": 1, \"target\": 3 }}, \"packs\": [{packs}] }}";

    private static ServerWidgetData Read(string json) => JObject.Parse(json).Read<ServerWidgetData>()!;

    private static object? Token(WidgetData? widget, string name) => widget!.Fields.Find(field => field.Id == name)?.Token;
}
