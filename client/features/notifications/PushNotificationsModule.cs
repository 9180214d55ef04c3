using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Platform.Analytics;
using Client.Ui.Screens;

namespace Client.Features.Notifications;

/// <summary>
/// Tells players that something has come back. A desktop has nobody who could tell them while the game is closed. To whoever is busy in
/// another window the taskbar says it, and the reminder itself waits until they see the game and are between two matches.
/// </summary>
public interface IPushNotificationsModule
{
    /// <summary>Once for each type. Without words for that type nothing happens.</summary>
    /// <param name="type">Which reminder.</param>
    /// <param name="targetTime">When it is true, in UTC.</param>
    void AttemptScheduleNotification(string type, DateTime targetTime);
}

/// <summary>The view only shows.</summary>
public interface IPushNotificationsModuleInternal;

[RegisteredAs<IPushNotificationsModule>]
public sealed class PushNotificationsModule(BaseClient client) : ScreenModule<PushNotificationsData>(client),
    IPushNotificationsModule, IPushNotificationsModuleInternal, ISceneController, IApplicationFocusController, IApplicationLifecycleController
{
    private readonly PushNotificationContentData _contentData = client.GetRecord<PushNotificationContentData>();
    private readonly LobbyComponentData _lobby = client.GetRecord<LobbyComponentData>();
    private readonly HashSet<string> _scheduled = [];
    [Neighbour] private readonly IMatchStateProvider _match = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    private bool _hasFocus = true;
    private bool _isPaused;

    private bool IsSeen => _hasFocus && !_isPaused;

    private bool CanShow => IsSeen && (_match.IsInState(MatchState.None) || _match.IsInState(MatchState.MatchCompleted));

    public void AttemptScheduleNotification(string type, DateTime targetTime)
    {
        if (_contentData.NotificationsContent.Find(content => content.Type == type) is { } content && _scheduled.Add(type))
        {
            ShowAt(targetTime, content).Forget();
        }
    }

    public void OnApplicationFocus(bool hasFocus) => _hasFocus = hasFocus;

    public void OnApplicationPause(bool isPaused) => _isPaused = isPaused;

    public void OnSceneRequested(string scene)
    {
    }

    public void OnSceneLoaded(string scene)
    {
        if (_lobby.GetComponentData<FreeEnergyComponentData>() is { } energy && energy.Amount < energy.Cap)
        {
            AttemptScheduleNotification(PushNotificationContentData.EnergyRefillNotification, energy.RefillsIn);
        }
    }

    public void OnSceneClosed(string scene)
    {
    }

    private async Task ShowAt(DateTime time, PushNotificationContent content)
    {
        await TaskUtils.WaitUntil(() => _client.Time.GetUtcNow().UtcDateTime >= time, _client.Time, delayMilliseconds: 1000);
        if (!IsSeen)
        {
            _client.Settings.Host.Announce(content.Message);
        }

        try
        {
            await TaskUtils.WaitUntil(() => CanShow, _client.Time, delayMilliseconds: 1000);
        }
        finally
        {
            _client.Settings.Host.Announce(null);
        }

        _scheduled.Remove(content.Type);
        (await OpenScreen<GBPushNotification>("push_notification")).Show(content);
        _analytics.Track(new NotificationEventAnalyticEvent(
            "notification_receive", $"{content.ID}", content.Message, content.Title, content.Type));
    }
}
