using Client.Core;
using Scene.Animation;
using Scene.Input;
using Scene.Layout;
using Scene.Widgets;

namespace Client.Features.Athletes;

/// <summary>
/// Lets the player turn the athlete in the frame around it, and tap it. It lies on whatever catches the touches there:
/// <c>&lt;figure …&gt;&lt;touch&gt;&lt;LobbyAthleteUIDragBehaviour/&gt;&lt;/touch&gt;&lt;/figure&gt;</c>.
/// </summary>
public sealed class LobbyAthleteUIDragBehaviour : BaseSceneBehaviour<IAthleteUIRendererModuleInternal>, IPointerTarget, IDragTarget
{
    private FigureView _frame = null!;
    private TweenSequence? _resetRotationSequence;
    private string? _templateId;
    private float _speed;
    private double _nextClick;

    /// <summary>Degrees for each unit that the pointer moves: all around in one wide sweep.</summary>
    public float RotationSpeed { get; set; } = 0.9f;

    /// <summary>Seconds that a turn goes on when it is let go.</summary>
    public float StopTime { get; set; } = 1f;

    /// <summary>Seconds that the athlete stays turned away.</summary>
    public float PauseBeforeReset { get; set; }

    /// <summary>Seconds that it takes to turn back.</summary>
    public float ResetTime { get; set; } = 0.8f;

    /// <summary>Seconds until the next tap counts.</summary>
    public float MaxClickTime { get; set; } = 0.5f;

    public bool HasDragThreshold => true;

    private GBMetaAthlete? Athlete => _frame.Figure?.GetComponent<GBMetaAthlete>();

    /// <summary>Who stands in the frame from now on.</summary>
    public void Show(IModule module, string templateId)
    {
        Initialize(module);
        _templateId = templateId;
        _resetRotationSequence?.Kill();
        _frame.Turn = 0f;
    }

    public void OnBeginDrag(PointerEvent touch) => _resetRotationSequence?.Kill();

    public void OnDrag(PointerEvent touch)
    {
        if (Athlete is { IsInteractible: true })
        {
            // The side that the viewer sees goes along with the hand.
            _speed = -touch.Delta.X / CanvasScaler.Fit(World.Screen.Size) * RotationSpeed;
            _frame.Turn += _speed;
        }
    }

    public void OnEndDrag(PointerEvent touch)
    {
        // It turns on as it was thrown, and then back by the shorter way.
        _resetRotationSequence = World.Tweens.Sequence()
            .Append(World.Tweens.Value(_speed, 0f, StopTime, speed => _frame.Turn += speed).For(this))
            .Wait(PauseBeforeReset)
            .Append(World.Tweens.Value(() => MathF.IEEERemainder(_frame.Turn, 360f), 0f, ResetTime, turn => _frame.Turn = turn)
                .With(Ease.InOut).For(this));
        _speed = 0f;
    }

    public void OnPointerClick(PointerEvent touch)
    {
        if (touch.IsDragging || World.Time.UnscaledElapsed < _nextClick || Athlete is not { } athlete)
        {
            return;
        }

        _nextClick = World.Time.UnscaledElapsed + MaxClickTime;
        athlete.SetAnimation(MetaAthletesAnimationsEnum.QuickTap);
        if (_templateId is not null)
        {
            _module.PlayRandomTagLine(_templateId);
        }
    }

    protected override void Awake() => _frame = SceneObject.GetComponentInParent<FigureView>()
        ?? throw new InvalidOperationException($"'{Name}' lies on no figure that could be turned.");
}
