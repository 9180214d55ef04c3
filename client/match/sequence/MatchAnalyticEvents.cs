using Client.Platform.Analytics;

namespace Client.Match.Sequence;

public sealed class MatchStartAnalyticEvent(int energyCost, bool isRecovery, int teamPower, int opponentsTeamPower) : IAnalyticEvent
{
    public string Name => "match_start";

    public IEnumerable<AnalyticParameter> Process(AnalyticsParameters parameters) =>
    [
        new("energy_cost", energyCost),
        new("is_recovery", isRecovery),
        new("team_power", teamPower),
        new("opponents_team_power", opponentsTeamPower),
    ];
}

public sealed class MatchFinishAnalyticEvent(bool isFullMatch, float seconds, int teamPower, int opponentsTeamPower) : IAnalyticEvent
{
    public string Name => "match_finish";

    public IEnumerable<AnalyticParameter> Process(AnalyticsParameters parameters) =>
    [
        new("full_match", isFullMatch),
        new("game_duration_sec", seconds),
        new("team_power", teamPower),
        new("opponents_team_power", opponentsTeamPower),
    ];
}
