using Scene;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Presentation.Buffs;

/// <summary>What starts with a buff: all that lies below this object, and perhaps an effect from the pool.</summary>
public sealed class BuffStartParams : Component
{
    private const string RingState = "Spread";

    [ViewPart] private readonly List<Effect> _particles = [];

    [ViewPart] private readonly GroundMark? _glow;

    /// <summary>Shows how far it reaches.</summary>
    [ViewPart] private readonly Animator? _ring;

    /// <summary>None for the effect that all skills share.</summary>
    [ViewSetting]
    public string? SkillId { get; private set; }

    /// <summary>The effect's view. It needs a <see cref="Ui.Sound.Effects.GBVFXBuffController"/>.</summary>
    [ViewSetting]
    public string? Vfx { get; private set; }

    /// <summary>Seconds until what comes next.</summary>
    [ViewSetting]
    public float DelayForNext { get; private set; } = 0.2f;

    public void SetColor(Color color)
    {
        _particles.ForEach(effect => effect.Colors = [color, Color.White]);
        if (_glow is not null)
        {
            _glow.Color = color.WithAlpha(_glow.Color.A);
        }
    }

    public void Begin()
    {
        SceneObject.SetActive(true);
        _particles.ForEach(effect => effect.Play());
        _ring?.Play(RingState);
    }

    public void End() => SceneObject.SetActive(false);
}

public static class BuffExtensions
{
    /// <summary>A skill may have an effect of its own; the common one, which is the first, follows it.</summary>
    public static IEnumerable<BuffStartParams> ForSkill(this IReadOnlyList<BuffStartParams> buffs, string skillId) =>
        buffs.Skip(1).Where(buff => buff.SkillId == skillId).Take(1).Concat(buffs.Take(1));
}
