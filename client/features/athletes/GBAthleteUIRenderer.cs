using Client.Core;
using Client.Core.Animation;
using Client.Match.Presentation.Cameras;
using Scene.Animation;
using Scene.Widgets;

namespace Client.Features.Athletes;

/// <summary>Gives every athlete that is made for a screen its renderer.</summary>
public sealed class GBAthleteUIRendererManager : BaseSceneBehaviour<IAthleteUIRendererModuleInternal>
{
    protected override void ManagedAwake() => SubscribeToEvent<CreateRendererEvent>(e =>
    {
        // A frame listens from its first athlete on.
        if (World.Find(e.ViewId) is { } frame && frame.GetComponent<GBAthleteUIRendererView>() is null)
        {
            frame.AddComponent<GBAthleteUIRendererView>().Initialize(_genericModule);
        }

        var renderer = e.Athlete.SceneObject.AddComponent<GBAthleteUIRenderer>();
        renderer.Initialize(_genericModule);
        renderer.SetUpRenderer(e);
    });
}

/// <summary>Keeps an athlete for the frame that shows it. Both end with the frame, or when it shows another athlete.</summary>
public sealed class GBAthleteUIRenderer : BaseSceneBehaviour<IAthleteUIRendererModuleInternal>
{
    private string _athleteId = string.Empty;
    private string _templateId = string.Empty;
    private GBMetaAthlete _athlete = null!;
    private Animator? _athleteAnimator;
    private FigureView _frame = null!;
    private int _viewId;
    private TweenSequence? _resetRotationSequence;
    private float _rotationSpeed;

    public void SetUpRenderer(CreateRendererEvent e)
    {
        (_athlete, _athleteId, _templateId, _viewId) = (e.Athlete, e.AthleteId, e.TemplateId, e.ViewId);
        if (e.EntityType == RenderEntityType.Athlete)
        {
            _athleteAnimator = _athlete.SceneObject.GetComponent<Animator>();
        }

        _module.AssignRendererToView(this, e.ViewId, e.TemplateId, e.Alignment);
    }

    public void PositionAthlete(FigureView frame, AlignmentParameters alignment)
    {
        _frame = frame;
        (frame.Figure, frame.Turn) = (SceneObject, 0f);
        frame.Stance = new FigureStance(alignment.RotationXYZ, alignment.Scale, frame.IsPortrait ? alignment.Rotation : 0f);
        frame.Rect.Shift = alignment.Position;
        if (frame.IsPortrait)
        {
            _athlete.LookAtViewer();
        }
    }

    /// <param name="deltaX">How far the pointer has moved.</param>
    /// <param name="rotationSpeed">Degrees a second for each unit of that.</param>
    public void RotateAthlete(float deltaX, float rotationSpeed)
    {
        if (_athlete.IsInteractible)
        {
            // The side that the viewer sees goes along with the hand.
            _rotationSpeed = -deltaX * rotationSpeed * World.Time.UnscaledDeltaTime;
            _frame.Turn += _rotationSpeed;
        }
    }

    public void BeginAthleteRotation() => _resetRotationSequence?.Kill();

    /// <summary>The athlete turns on as it was thrown, and then back by the shorter way.</summary>
    public void EndAthleteRotation(float stopTime, float pauseTime, float resetTime)
    {
        _resetRotationSequence?.Kill();
        _resetRotationSequence = World.Tweens.Sequence()
            .Append(World.Tweens.Value(_rotationSpeed, 0f, stopTime, speed => _frame.Turn += speed).For(this))
            .Wait(pauseTime)
            .Append(World.Tweens.Value(() => MathF.IEEERemainder(_frame.Turn, 360f), 0f, resetTime, turn => _frame.Turn = turn)
                .With(Ease.InOut).For(this));
        _rotationSpeed = 0f;
    }

    public void Clean() => SceneObject.Destroy();

    protected override void ManagedAwake()
    {
        SubscribeToEvent<CleanupRenderersEvent>(e =>
        {
            if (SceneObject.InstanceId <= e.Newest && !IsBetweenRooms)
            {
                Clean();
            }
        });
        SubscribeToEvent<SetAthleteVisibleEvent>(e =>
        {
            if (e.Id == _viewId)
            {
                SetVisible(e.IsVisible);
            }
        });
        SubscribeToEvent<ChangeRenderedAthleteAnimationEvent>(e =>
        {
            if (e.AthleteId == _athleteId)
            {
                _athlete.SetController(e.OverrideController);
            }
        });
        SubscribeToEvent<SetTriggerHashEvent>(e =>
        {
            if (IsMeant(e.AthleteId, e.TemplateId) && Has(e.TriggerHash))
            {
                _athleteAnimator.TrySetTrigger(e.TriggerHash);
            }
        });
        SubscribeToEvent<SetBoolHashEvent>(e =>
        {
            if (IsMeant(e.AthleteId, e.TemplateId) && Has(e.Hash))
            {
                _athleteAnimator.TrySetBool(e.Hash, e.Value);
            }
        });
    }

    /// <summary>The player looks at this one while rooms and matches are made and taken away.</summary>
    private bool IsBetweenRooms => _frame.SceneObject.GetComponentInParent<RenderOrderTag>()?.OrderTag
        is ScreenRenderOrderTag.TeamVsTeam or ScreenRenderOrderTag.LoadingScreen;

    private bool IsMeant(string? athleteId, string? templateId) =>
        athleteId == _athleteId || templateId is null || templateId == _templateId;

    private bool Has(string parameter) => _athleteAnimator?.Has(parameter) == true;

    private void SetVisible(bool isVisible)
    {
        SceneObject.SetActive(isVisible);
        if (isVisible)
        {
            _athlete.SetAnimation(MetaAthletesAnimationsEnum.IdleLoop);
        }
    }
}
