using Client.Ui.Screens;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Notifications;

/// <summary>Comes in at the edge, stays long enough to be read, and goes.</summary>
public sealed class GBPushNotification : GBScreen<IPushNotificationsModuleInternal>
{
    private const float StaySeconds = 5f;

    [ViewPart] private readonly Label _title = null!;
    [ViewPart] private readonly Label _message = null!;

    public void Show(PushNotificationContent content)
    {
        (_title.Text, _message.Text) = (content.Title, content.Message);
        StartRoutine(Go());
    }

    private IEnumerator<Wait> Go()
    {
        yield return Wait.Seconds(StaySeconds);
        Close();
    }
}
