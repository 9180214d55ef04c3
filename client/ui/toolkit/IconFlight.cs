using System.Numerics;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;

namespace Client.Ui.Toolkit;

/// <summary>Icons that fly, one behind the other, from what was won to where it is counted.</summary>
public static class IconFlight
{
    /// <summary>Until the last one has arrived.</summary>
    public const float Seconds = ((IconCount - 1) * SecondsBetweenIcons) + FlightSeconds;

    private const int IconCount = 8;
    private const float SecondsBetweenIcons = 0.05f;
    private const float FlightSeconds = 0.5f;
    private const float PunchStrength = 0.15f;
    private const float PunchSeconds = 0.2f;

    /// <param name="create">Makes an icon.</param>
    /// <param name="from">A place on the canvas of the icons.</param>
    /// <param name="to">What is counted; it swells when everything has arrived.</param>
    /// <param name="count">Begins to count as soon as the first one is there.</param>
    public static void Launch(Func<SceneObject?, SceneObject> create, Vector3 from, RectTransform to, Action count)
    {
        Tween? last = null;
        to.World.Tweens.Delay(FlightSeconds, () =>
        {
            if (to.IsAlive())
            {
                count();
            }
        }).InRealTime();
        for (var i = 0; i < IconCount; i++)
        {
            var icon = create(null).GetComponent<RectTransform>()!;
            icon.Position = from;
            last = to.World.Tweens.Value(0f, 1f, FlightSeconds, way =>
                {
                    if (to.IsAlive())
                    {
                        icon.Position = Vector3.Lerp(from, to.Position, way);
                    }
                })
                .InRealTime()
                .With(Ease.In)
                .After(i * SecondsBetweenIcons)
                .For(icon)
                .Then(icon.SceneObject.Destroy);
        }

        // Once, by the last one: each punch would begin where the one before has left the size.
        last?.Then(() =>
        {
            if (to.IsAlive())
            {
                to.World.Tweens.PunchScale(to.SceneObject, PunchStrength, PunchSeconds, swings: 1).InRealTime();
            }
        });
    }
}
