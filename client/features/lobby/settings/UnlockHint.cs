using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Lobby.Settings;

/// <summary>Says when something opens, to whoever has pressed it too soon. Another press keeps it there without a flicker.</summary>
public sealed class UnlockHint : Component
{
    private const float FadeSeconds = 0.2f;
    private const float StaySeconds = 1.5f;

    [ViewPart] private readonly CanvasGroup _group = null!;
    private TweenSequence? _sequence;

    public void Show()
    {
        _sequence?.Kill();
        _sequence = World.Tweens.Sequence()
            .Append(Fade(_group.Alpha, 1f))
            .Wait(StaySeconds)
            .Append(Fade(1f, 0f))
            .For(this);

        Tween Fade(float from, float to) =>
            World.Tweens.Value(from, to, FadeSeconds * Math.Abs(to - from), alpha => _group.Alpha = alpha);
    }
}
