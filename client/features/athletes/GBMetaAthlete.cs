using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Features.Athletes;

public enum MetaAthletesAnimationsEnum
{
    None = 0,
    Entry = 1,
    IdleLoop = 2,
    IdleBreaker = 3,
    SkillEquip = 4,
    QuickTap = 5,
}

/// <summary>How an athlete behaves on a screen.</summary>
/// <param name="AnimationState">What it does when the screen opens.</param>
/// <param name="HasIdleBreaker">Whether it does something now and then.</param>
/// <param name="IdleBreakerDelay">Seconds of standing until then.</param>
/// <param name="HasRandomness">Whether that time varies.</param>
/// <param name="RandomRange">By how many seconds at most.</param>
public sealed record ScreenToAnimationState(
    MetaAthletesAnimationsEnum AnimationState = MetaAthletesAnimationsEnum.None,
    bool HasIdleBreaker = false,
    float IdleBreakerDelay = 8f,
    bool HasRandomness = false,
    float RandomRange = 0f);

/// <summary>An athlete as screens show it. It knows nothing of a match.</summary>
public sealed class GBMetaAthlete : Component
{
    private const string IdleLoop = "IdleLoop";

    [ViewPart]
    private readonly Figure _figure = null!;

    private Animator _animator = null!;
    private ScreenToAnimationState _idle = new();
    private float _currentIdleBreakerDelay;

    public void SetLook(FigureLook look) => _figure.Look = look;

    public void SetMustIdleBreak(bool mustIdleBreak, float idleBreakerDelay, bool hasRandomness, float randomRange)
    {
        _idle = new ScreenToAnimationState(MetaAthletesAnimationsEnum.None, mustIdleBreak, idleBreakerDelay, hasRandomness, randomRange);
        _currentIdleBreakerDelay = NextDelay();
    }

    public void SetAnimation(MetaAthletesAnimationsEnum animation)
    {
        if (animation != MetaAthletesAnimationsEnum.None)
        {
            Play(animation.ToString());
        }
    }

    /// <summary>For what only one screen knows, such as joy over a result.</summary>
    public void Play(string animation) => _animator.Play(animation);

    protected override void Awake()
    {
        _animator = SceneObject.GetComponent<Animator>()!;
        _animator.Clips = World.Views.Assets.Need<ModelClips>("athlete").Clips;
        _animator.Definition = World.Views.Assets.Need<AnimatorDefinition>("meta-athlete");
    }

    protected override void Update()
    {
        if (!_idle.HasIdleBreaker || !_animator.IsIn(IdleLoop))
        {
            return;
        }

        _currentIdleBreakerDelay -= World.Time.UnscaledDeltaTime;
        if (_currentIdleBreakerDelay <= 0f)
        {
            _currentIdleBreakerDelay = NextDelay();
            SetAnimation(MetaAthletesAnimationsEnum.IdleBreaker);
        }
    }

    private float NextDelay() =>
        _idle.IdleBreakerDelay + (_idle.HasRandomness ? ((Random.Shared.NextSingle() * 2f) - 1f) * _idle.RandomRange : 0f);
}
