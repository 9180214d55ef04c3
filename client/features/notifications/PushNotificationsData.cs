using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Features.Notifications;

public sealed class PushNotificationsData : BaseDataRecord
{
    public override string GetJSONName() => "push_notifications";
}

/// <summary>What reminders say.</summary>
public sealed class PushNotificationContentData : BaseDataRecord
{
    /// <summary>The type of the reminder that free matches are back.</summary>
    public const string EnergyRefillNotification = "EnergyRefill";

    [JsonProperty("notifications_content", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<PushNotificationContent> NotificationsContent { get; private set; } = [];

    public override string GetJSONName() => "push_notification_content";
}

public sealed record PushNotificationContent(int ID, string Title, string Message, string Type);
