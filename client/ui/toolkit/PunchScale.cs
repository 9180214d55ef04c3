using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Toolkit;

/// <summary>Makes its object swell for a moment.</summary>
public sealed class PunchScale : Component
{
    [ViewSetting] private readonly float _punchScale = 1.3f;
    [ViewSetting] private readonly float _punchDuration = 0.45f;
    [ViewSetting] private readonly int _punchVibrato = 3;

    /// <summary>How far it also shrinks, compared with how far it swells.</summary>
    [ViewSetting] private readonly float _punchElascticity = 0f;

    public void Punch() => World.Tweens.PunchScale(SceneObject, _punchScale, _punchDuration, _punchVibrato, _punchElascticity);
}
