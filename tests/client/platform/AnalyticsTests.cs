using Client.Core;
using Client.Core.Records;
using Client.Match.Bridge;
using Client.Match.Timer;
using Client.Platform;
using Client.Platform.Analytics;
using Client.Server.Session;
using Newtonsoft.Json.Linq;

namespace Tests.Client.Platform;

public sealed class AnalyticsTests
{
    private static readonly (AnalyticEvent Event, string Line)[] Events =
    [
        (new GameSessionStartAnalyticEvent(), "game_session_start {}"),
        (new UiEventAnalyticEvent(""), "ui_event {context: }"),
        (
            new LineupSwapConfirmAnalyticEvent("Ada", 3, "striker", true, null, 1, "keeper"),
            "lineup_swap_confirm {baller1_name: Ada, baller1_level: 3, baller1_position: striker, baller1_dismissed: True, "
                + "baller2_level: 1, baller2_position: keeper}"),
        (
            new MatchFinishAnalyticEvent(FullMatch: true, GameDurationSec: 90.5f, TeamPower: 12, OpponentsTeamPower: 14),
            "match_finish {match_id: , player_goals: -1, opponent_goals: -1, special_skills_count: -1, total_turns: -1, "
                + "full_match: True, game_duration_sec: 90.5, team_power: 12, opponents_team_power: 14}"),
        (new FtueAnalyticEvent("m", 1, 2, "pass"), "ftue_event {match_id: m, match_number: 1, ftue_step_number: 2, ftue_step_name: pass}"),
        (new SkillPackOpenedAnalyticEvent("epic", "store", "a,b"), "skill_pack_opened {rarity: epic, source: store, skillsReceived: a,b}"),
    ];

    [Fact]
    public void Events_arrive_under_their_names_and_without_what_is_absent()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null)).UntilStarted();
        foreach (var (happened, line) in Events)
        {
            game.Root.Services.Get<IAnalyticsService>().Track(happened);
            Assert.Equal($"analytics.log: {line}", game.Reports[^1]);
        }
    }

    [Fact]
    public void What_is_known_of_the_player_is_said_once_and_kept()
    {
        const string Segments = """
            { "session": { "token": "s", "id": "7", "segment": { "economy": "general-a", "tutorial": "group-b" } } }
            """;
        var transport = ScriptedTransport.For("createSession2", _ => Answer.Records(Segments));
        using var game = new TestClient(transport: transport).UntilStarted();
        var start = game.Reports.IndexOf("analytics.log: game_session_start {}");

        var known = game.Reports[..start].Where(line => line.StartsWith("analytics.log: user ", StringComparison.Ordinal)).ToArray();
        Assert.Contains("analytics.log: user test_group: economy:general-a;tutorial:group-b", known);
        Assert.Contains("analytics.log: user match_number: -1", known);

        var analytics = game.Root.Services.Get<IAnalyticsService>();
        game.Reports.Clear();
        analytics.Track(new OutOfEnergyAnalyticEvent());
        Assert.Equal(["analytics.log: out_of_energy {}"], game.Reports);
    }

    [Fact]
    public void No_report_holds_the_players_address()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null)).UntilStarted();
        game.Root.GetRecord<LoginData>().CachedEmail = "ada.lovelace+6@mail.example.org";
        game.Reports.Clear();

        game.Root.Services.Get<IAnalyticsService>().Track(new RegistrationCompleteAnalyticEvent());
        game.Root.Services.Get<ISingularService>().TrackEvent("sng_login", new Dictionary<string, object> { ["by"] = "ada@example.org" });

        Assert.Equal(
            ["analytics.log: registration_complete {email: (address), register_energy_gift: 0}", "attribution.log: sng_login by: (address)"],
            game.Reports);
    }

    [Fact]
    public void The_server_can_switch_analytics_off_but_not_the_crash_reporter()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null)).UntilStarted();
        game.Root.Services.Get<IDataRecordsServiceSetter>().SetRecord("analytics", JObject.Parse("""{ "enabled": false }"""));
        var analytics = game.Root.Services.Get<IAnalyticsService>();
        game.Reports.Clear();

        analytics.Track(new OutOfEnergyAnalyticEvent());
        analytics.SetUserID("somebody");
        Assert.Empty(game.Reports);

        analytics.Log(new string('x', 65537));
        Assert.Equal([65536, 1], game.Reports.Select(line => line.Length - "crashes.log: ".Length));
    }

    [Fact]
    public void A_server_can_ask_for_every_action_of_a_match()
    {
        using var game = new TestClient(serverOptions: options => options with { AsksForEveryAction = true }).UntilStarted();
        game.StartMatch(playsItself: true);
        game.Until(() => game.Module<IMatchTimerModule>().ElapsedSeconds > 5f);
        game.Do(() => game.Module<IMatchModule>().ReportFinishedMatch().Forget());
        game.Until(() => game.Reports.Exists(line => line.Contains("board_event", StringComparison.Ordinal)));

        Assert.Matches(
            @"board_event \{athlete_lvl: \d+, templateId: baller:\w+, team: \w+, match_id: .+, "
            + @"match_number: 1, contextId: .+, eventIndex: 0, ",
            game.Reports.First(line => line.Contains("board_event", StringComparison.Ordinal)));
    }

    [Fact]
    public void What_fails_unseen_stands_in_the_crash_report()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null)).UntilStarted();

        game.Do(() => Task.FromException(new InvalidOperationException("No ball")).Forget());
        game.Step();

        game.Expect(failure => failure.Exception.Message == "No ball");
        Assert.Contains("No ball", Assert.Single(game.Reports, line => line.StartsWith("crashes.log: error", StringComparison.Ordinal)));
    }

    [Fact]
    public void Attribution_hears_of_certain_days_and_matches_only()
    {
        using var game = new TestClient(transport: new ScriptedTransport((_, _) => null)).UntilStarted();
        var attribution = game.Root.Services.Get<ISingularService>();
        game.Reports.Clear();

        foreach (var day in (int[])[0, 1, 1, 2, 3, 4, 5, 7, 8])
        {
            attribution.AttemptReportRetention(day);
        }

        foreach (var matches in (int[])[2, 3, 7, 9, 10, 10, 11])
        {
            attribution.ReportMatchCount(matches);
        }

        Assert.Equal(
            ["retention_report_1", "retention_report_3", "matches_played_3", "matches_played_10", "matches_played_10"],
            game.Reports.Select(line => line.Replace("attribution.log: sng_", null)));
    }
}
