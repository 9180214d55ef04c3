using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Sound.Effects;

/// <summary>What a skill's button shows and plays at a special moment. The button starts it and ends it.</summary>
public sealed class GBSkillButtonVFX : Component
{
    [ViewSetting] private readonly string _onStart = string.Empty;
    [ViewSetting] private readonly string _onStop = string.Empty;

    private bool _isPlaying;

    public void Play()
    {
        if (!_isPlaying)
        {
            _isPlaying = true;
            Operations.Call(SceneObject, _onStart);
        }
    }

    public void Stop()
    {
        _isPlaying = false;
        Operations.Call(SceneObject, _onStop);
    }
}
