using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;

namespace Client.Ui.Toolkit;

/// <summary>
/// Calls operations by name, here or further up, when particles of its object's effect are born and when they are gone: once a step,
/// however many there are. A sound for each firework, for example.
/// </summary>
public sealed class ParticleSystemEventsInvoker : Component
{
    private Effect? _effect;
    private int _play;
    private int _born;
    private int _dead;

    public string OnParticleBirth { get; set; } = string.Empty;

    public string OnParticleDeath { get; set; } = string.Empty;

    protected override void OnEnable() => _effect = SceneObject.GetComponent<Effect>();

    protected override void LateUpdate()
    {
        if (_effect is null)
        {
            return;
        }

        if (_play != _effect.Seed)
        {
            (_play, _born, _dead) = (_effect.Seed, 0, 0);
        }

        Tell(OnParticleBirth, _effect.BornCount, ref _born);
        Tell(OnParticleDeath, _effect.CountDead(), ref _dead);
    }

    private void Tell(string operation, int count, ref int known)
    {
        var isMore = count > known;
        known = count;
        if (isMore)
        {
            Operations.Call(SceneObject, operation);
        }
    }
}
