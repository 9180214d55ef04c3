using Client.Core;
using Client.Core.Tools;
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

    public AnalyticParameter GetTestGroup() =>
        new("test_group", client.Modules.Find<ISessionModule>()?.SegmentAnalyticData is { Length: > 0 } segments ? segments : null);
}
