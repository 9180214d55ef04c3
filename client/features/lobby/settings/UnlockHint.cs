using Scene.Animation;
using Scene.Layout;
using Scene.Objects;

namespace Client.Features.Lobby.Settings;

/// <summary>Says when something opens, to whoever has pressed it too soon. Another press keeps it there without a flicker.</summary>
public sealed class UnlockHint : Component
{
    private const float FadeSeconds = 0.2f;
    private const float StaySeconds = 1.5f;

    private TweenSequence? _sequence;

    public void Show()
    {
        var group = SceneObject.GetComponent<CanvasGroup>()!;
        _sequence?.Kill();
        _sequence = World.Tweens.Sequence()
            .Append(Fade(group.Alpha, 1f))
            .Wait(StaySeconds)
            .Append(Fade(1f, 0f))
            .For(this);

        Tween Fade(float from, float to) =>
            World.Tweens.Value(from, to, FadeSeconds * Math.Abs(to - from), alpha => group.Alpha = alpha);
    }
}
