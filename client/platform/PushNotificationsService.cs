using Client.Core;

namespace Client.Platform;

/// <summary>Messages to a player who is not playing.</summary>
public interface IPushNotificationsService
{
    event Action? OnFcmTokenObtained;

    string FirebaseFcmToken { get; }

    bool AreNotificationsAuthorized { get; }

    bool IsGameOpenedFromPushNotification { get; }

    Task RequestUserAuthorization();

    void CancelNotification(string notificationId);

    void CancelAllNotifications();

    bool IsNotificationScheduled(int contentId);
}

/// <summary>A desktop game that is closed sends nobody messages.</summary>
[RegisteredAs<IPushNotificationsService>]
public sealed class MockPushNotificationsService(InterfaceDictionary<BaseService> services)
    : BaseService(services), IPushNotificationsService
{
    public event Action? OnFcmTokenObtained
    {
        add { }
        remove { }
    }

    public string FirebaseFcmToken => string.Empty;

    public bool AreNotificationsAuthorized => false;

    public bool IsGameOpenedFromPushNotification => false;

    public Task RequestUserAuthorization() => Task.CompletedTask;

    public void CancelNotification(string notificationId)
    {
    }

    public void CancelAllNotifications()
    {
    }

    public bool IsNotificationScheduled(int contentId) => false;
}
