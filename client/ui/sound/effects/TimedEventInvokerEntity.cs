using Client.Core;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Sound.Effects;

/// <summary>Calls something a while after its object is shown. Hiding the object stops no timer, and each start has its own.</summary>
public sealed class TimedEventInvokerEntity : Component
{
    [ViewSetting("milliseconds")] private readonly int _timeUntilEventMiliseconds;
    [ViewSetting] private readonly string _onTimerEnded = string.Empty;

    [Operation]
    public void StartTimer() => TaskUtils.DelayedInvokation(_timeUntilEventMiliseconds / 1000f, End, World.Clock).Forget();

    protected override void OnEnable() => StartTimer();

    private void End()
    {
        if (this.IsAlive())
        {
            Operations.Call(SceneObject, _onTimerEnded);
        }
    }
}
