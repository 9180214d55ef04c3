using System.Numerics;
using Client.Core;
using Client.Core.Animation;
using Client.Match.Bridge;
using Scene;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Presentation.Buffs;

/// <summary>Shows on an athlete that it is stronger or weaker than usual, and by how much that has changed.</summary>
public sealed class GBAthleteBuff : BaseSelfInjectedSceneBehaviour<IBuffModuleInternal, IBuffModule>
{
    private const string BuffText = "Buff";
    private const string DeBuffText = "DeBuff";

    // Whoever runs past a rival has his sign on the other side in about a tenth of a second.
    private const float TurnSpeed = 20f;

    [ViewPart("buff")] private readonly List<BuffStartParams> _buffs = [];
    [ViewPart("deBuff")] private readonly List<BuffStartParams> _deBuffs = [];
    [ViewPart] private readonly SceneObject _textPlace = null!;
    [ViewPart] private readonly Image _arrowUp = null!;
    [ViewPart] private readonly Label _percent = null!;
    [ViewPart] private readonly RectTransform _sign = null!;

    private float _distance;
    private string? _athleteId;
    private bool _isBuff;

    /// <summary>What starts with a boost: first what all skills share, then those of single skills.</summary>
    public IReadOnlyList<BuffStartParams> Buffs => _buffs;

    /// <summary>The same for a penalty.</summary>
    public IReadOnlyList<BuffStartParams> DeBuffs => _deBuffs;

    public void SetAthleteId(string id) => _athleteId = id;

    /// <summary>Whose strength it is shows from afar.</summary>
    public void SetTeamColor(Color color)
    {
        _arrowUp.Color = color;
        foreach (var buff in _buffs)
        {
            buff.SetColor(color);
        }
    }

    protected override void ManagedAwake()
    {
        _distance = _sign.AnchoredPosition.X;
        _percent.SceneObject.GetComponentInParent<Canvas>()!.WorldCamera = _module.MatchCamera;
        SubscribeToEvent<StartBuffEvent>(e => IfOwn(e.BuffData, Display));
        SubscribeToEvent<StopBuffEvent>(e => IfOwn(e.BuffData, Stop));
    }

    // Between two athletes, the sign would seem to be that of the other one.
    protected override void LateUpdate()
    {
        if (_textPlace.IsActive)
        {
            var place = _sign.AnchoredPosition;
            var x = float.Lerp(place.X, IsNeighbourRight() ? -_distance : _distance, 1f - MathF.Exp(-TurnSpeed * World.Time.DeltaTime));
            _sign.AnchoredPosition = place with { X = x };
        }
    }

    private void IfOwn(BuffData buff, Action<BuffData> react)
    {
        if (buff.AthleteId == _athleteId)
        {
            react(buff);
        }
    }

    private void Display(BuffData buff)
    {
        if (buff.Factor == 0f)
        {
            Stop(buff);
            return;
        }

        // An athlete has only the latest buff, and no event tells that the one before is over.
        EndAll();
        _isBuff = buff.Type is BuffType.BoostSelf or BuffType.BoostTeammate or BuffType.BoostTeammates;
        StartRoutine(Play(buff));
    }

    private void EndAll()
    {
        StopAllRoutines();
        _textPlace.SetActive(false);
        _buffs.ForEach(effect => effect.End());
        _deBuffs.ForEach(effect => effect.End());
    }

    private void Stop(BuffData buff)
    {
        foreach (var effect in (_isBuff ? _buffs : _deBuffs).ForSkill(buff.SkillId))
        {
            effect.End();
        }
    }

    private IEnumerator<Wait> Play(BuffData buff)
    {
        var animator = _percent.SceneObject.GetComponentInParent<Animator>()!;
        var state = buff.Factor > 0f ? BuffText : DeBuffText;
        foreach (var effect in (_isBuff ? _buffs : _deBuffs).ForSkill(buff.SkillId))
        {
            effect.Begin();
            if (effect.Vfx is { } vfx)
            {
                _module.PlayEffect(vfx, SceneObject, buff);
            }

            yield return Wait.RealSeconds(effect.DelayForNext);
            _percent.Text = $"{buff.Factor * 100f:0}%";
            _textPlace.SetActive(true);
            animator.Play(state);
        }

        yield return Wait.For(animator.WaitForAnimationEnd(state));
        _textPlace.SetActive(false);
    }

    private bool IsNeighbourRight() => World.All<GBAthleteBuff>()
        .Where(other => other != this)
        .MinBy(other => Vector3.DistanceSquared(other.Transform.Position, Transform.Position))?.Transform.Position.X > Transform.Position.X;
}
