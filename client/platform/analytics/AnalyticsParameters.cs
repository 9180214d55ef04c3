using Client.Core;
using Client.Core.Tools;
using Client.Match.Bridge;
using Client.Server;

namespace Client.Platform.Analytics;

/// <summary>What events may say about the moment in which they happen. Looked up each time.</summary>
public sealed class AnalyticsParameters(BaseClient client)
{
    /// <summary>What goes with every event.</summary>
    public IEnumerable<AnalyticParameter> General =>
        new[] { GetSid(), GetDeviceId(), GetAppVersion(), GetTestGroup() }.Where(parameter => parameter.Value != null);

    public AnalyticParameter GetSid() => new("sid", client.Modules.Find<ISessionModule>()?.GetSessionID());

    public AnalyticParameter GetDeviceId() => new("device_id", client.Services.Get<IDeviceIdService>().GetId());

    public AnalyticParameter GetAppVersion() =>
        new("app_version", Utils.ConvertApplicationVersionToDottedString(client.Settings.Version));

    public AnalyticParameter GetAthleteLevel(string? athleteId) => new("athlete_level", Athlete(athleteId)?.Level);

    public AnalyticParameter GetTemplateId(string? athleteId) => new("template_id", Athlete(athleteId)?.TemplateID);

    public AnalyticParameter GetTeam(string? athleteId) => new("team", Athlete(athleteId)?.Side.ToString());

    public AnalyticParameter GetMatchId() => new("match_id", client.Modules.Find<IMatchModule>()?.MatchId);

    public AnalyticParameter GetMatchNumber() => new("match_number", client.Modules.Find<IMatchModule>()?.MatchesPlayedIncludingActive);

    public AnalyticParameter GetTestGroup() =>
        new("test_group", client.Modules.Find<ISessionModule>()?.SegmentAnalyticData is { Length: > 0 } segments ? segments : null);

    private AthleteModel? Athlete(string? id) => id is null ? null : client.Modules.Find<IMatchModule>()?.GetAthleteData(id);
}
