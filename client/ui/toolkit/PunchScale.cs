using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Toolkit;

/// <summary>Makes its object swell for a moment.</summary>
public sealed class PunchScale : Component
{
    [ViewSetting] private readonly float _strength = 0.3f;
    [ViewSetting] private readonly float _seconds = 0.45f;
    [ViewSetting] private readonly int _swings = 3;

    public void Punch() => World.Tweens.PunchScale(SceneObject, _strength, _seconds, _swings);
}
