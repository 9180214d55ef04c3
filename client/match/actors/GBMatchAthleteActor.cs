using System.Numerics;
using Client.Core;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Actors.States;
using Client.Match.Presentation.Buffs;
using Client.Match.Teams;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Actors;

/// <summary>An athlete on the pitch: the body that its states move.</summary>
public sealed class GBMatchAthleteActor : AthleteBehaviour<IMatchActorsModuleInternal>, IAthleteStateProvider, IMatchActorRoutinesHandler
{
    private const string AnimatorName = "athlete";

    private const string MetaAnimatorName = "cutscene-athlete";

    // In the place of these clips, each athlete shows their own.
    private const string GoalCutSceneClip = "CutScene Goal";
    private const string IdleCycleState = "Idle Cycle";
    private const string EndMatchClip = "End Match";

    private const string WithBallBool = "WithBall";
    private const string DirectionFloat = "Direction";

    /// <summary>0 in play. After a goal one of three ways to be glad, or, below 0, to be sorry.</summary>
    private const string GoalFloat = "Goal";
    private const int WaysToTakeGoal = 3;
    private const int ShortIdLength = 8;
    private const float SecondsBetweenLooks = 0.1f;

    [ViewPart] private readonly GBAthleteMarks _effectsParent = null!;

    private AthleteStates _states = null!;
    private GBAthleteVisual _visual = null!;
    private ParticlePreWarmer _particlePreWarmer = null!;
    private bool _isBallCaught;

    public string ID { get; private set; } = string.Empty;

    public override string AthleteId => ID;

    public TeamSide Side { get; private set; }

    public string ShortID => ID[..Math.Min(ID.Length, ShortIdLength)];

    public GBMatchBallActor Ball { get; private set; } = null!;

    public SceneObject BallParent { get; private set; } = null!;

    /// <summary>How far the figure stands beside the place at which the athlete is.</summary>
    public Vector3 FigureOffset
    {
        get;
        set
        {
            field = value;
            _visual.Figure.Transform.Position = Transform.Position + value;
        }
    }

    /// <summary>Where the athlete is seen.</summary>
    public Vector3 FigurePlace => Transform.Position + FigureOffset;

    public Animator Animator { get; private set; } = null!;

    public BaseAthleteState? CurrentState => _states.CurrentState;

    // In a dive, a fall or a kick, the clip itself moves the head.
    private bool IsWatchingBall =>
        CurrentState is { State: not ActionState.MatchEnd } && Animator.IsLooping && !Ball.IsAttachedTo(SceneObject);

    private bool IsWithBall => CurrentState?.State is ActionState.GKSave or ActionState.ReceivePass or ActionState.Kick;

    private AnimatorDefinition MetaController => World.Views.Assets.Need<AnimatorDefinition>(MetaAnimatorName);

    public void SetID(string id)
    {
        ID = id;
        SceneObject.GetComponent<GBAthleteBuff>()?.SetAthleteId(id);
    }

    /// <summary>What belongs to the person and not to the kit.</summary>
    public void SetLook(FigureLook look) => _visual.SetLook(look);

    public void SetBallReference(GBMatchBallActor ball) => Ball = ball;

    public void SetIndicators(GBActorDirectionVector vector) => _effectsParent.SetIndicators(vector);

    public void SetVisual(TeamColorData? colors, TeamSide side, AthleteViewMode viewMode, bool isGoalkeeper = false)
    {
        Side = side;
        _visual.SetVisual(colors, side, viewMode, isGoalkeeper);
        if (colors is not null)
        {
            SceneObject.GetComponent<GBAthleteBuff>()?.SetTeamColor(colors.UIWorldSpaceColor);
        }
    }

    /// <summary>Before the match, while a screen still covers the pitch.</summary>
    public Task PrepareEffects()
    {
        var completion = new TaskCompletionSource();
        _particlePreWarmer.Prewarm(completion);
        return completion.Task;
    }

    public void SetEffectsVisible(bool isVisible) => _effectsParent.SceneObject.SetActive(isVisible);

    /// <summary>From now on the athlete plays.</summary>
    public void InitStates(IExternalStateProvider others) => _states.InitStates(_module, this, this, others);

    /// <summary>The state of that kind, unless the athlete is doing something else.</summary>
    public T? GetState<T>()
        where T : class, IExternalState => _states.GetState<T>();

    public void ForceExit() => _states.ForceExit();

    /// <summary>A step of whatever the athlete does.</summary>
    public void UpdateState()
    {
        if (SceneObject.IsActiveInHierarchy)
        {
            _states.UpdateState();
        }
    }

    public void SetAnimatorTrigger(string trigger)
    {
        Animator.ResetAllTriggers();
        Animator.SetTrigger(trigger);
    }

    public void SetAnimatorBool(string name, bool value) => Animator.TrySetBool(name, value);

    public bool GetAnimatorBool(string name) => Animator.GetBool(name);

    public void ResetAnimatorTriggers() => Animator.ResetAllTriggers();

    public void SetDirectionAngle(float angle) => Animator.SetFloat(DirectionFloat, angle);

    public string? GetCurrentAnimationStateHash() => Animator.StateName;

    public WorldPositionData GetBodyPart(BodyPart part)
    {
        var joint = _visual.Figure.Place(part.Name);
        return new WorldPositionData(Transform) with { Position = joint.Position, Rotation = joint.Rotation };
    }

    public void OverrideAnimation(string clip, string clipName, bool overrideMetaIdle = false)
    {
        Animator.ReplaceClip(clipName, clip);
        if (overrideMetaIdle)
        {
            Animator.ReplaceClip(IdleCycleState, MetaController.States[1].Clip!);
        }
    }

    /// <summary>What the scorer does, and then also in place of standing still.</summary>
    public void OverrideGoalAnimation(string clip) => OverrideAnimation(clip, GoalCutSceneClip, overrideMetaIdle: true);

    /// <summary>The clips of skills call it.</summary>
    /// <param name="flash">The name of an asset: how the athlete flashes, and what is heard.</param>
    [Operation]
    public void StartBallerFlashTint(string flash)
    {
        if (IsInitialized)
        {
            _visual.StartBallerFlashTint(World.Views.Assets.Need<TintColorFlashData>(flash), _module);
        }
    }

    public void DisableBallerTint() => _visual.DisableBallerTint();

    /// <summary>They call this, too, for the moment when the skill is over.</summary>
    /// <param name="index">What is to be done then, as the number of one of the invoker's lists.</param>
    [Operation]
    public void StopAthleteVFX(int index)
    {
        if (IsInitialized)
        {
            _visual.StopAthleteVFX(index, _module.GetAthleteSkillDuration(ID));
        }
    }

    /// <summary>From now on the figure acts in a scene of its own.</summary>
    public void SetupMetaAnimator() => Animator.Definition = MetaController;

    public void SetTrailEnabled(bool isEnabled) => _visual.SetTrailEnabled(isEnabled);

    public void CatchBall()
    {
        if (!_isBallCaught && _module.IsBallInTransition && Ball.IsFree())
        {
            _isBallCaught = true;
            Ball.AttachBallToAthlete(BallParent, ID);
            Ball.AllowCheckForGoals(false);
        }
    }

    public void ReleaseBall()
    {
        if (!_isBallCaught)
        {
            return;
        }

        // Play may have begun anew meanwhile, with another athlete.
        _isBallCaught = false;
        if (Ball.IsAttachedTo(SceneObject))
        {
            Ball.AttachBallToAthlete(BallParent, ID);
            Ball.AllowCheckForGoals(true);
        }
    }

    public void MoveToDirection(Vector3 direction, float speed)
    {
        Transform.Position += direction * (speed * World.Time.DeltaTime);
        ReportPlace();
    }

    public void Rotate(float angle, float speed)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(angle * speed * World.Time.DeltaTime));
        Transform.Rotation = Quaternion.Normalize(Transform.Rotation * turn);
        ReportPlace();
    }

    public void Rotate(Quaternion targetRotation, float speed)
    {
        Transform.Rotation = Turn.RotateTowards(Transform.Rotation, targetRotation, speed * World.Time.DeltaTime);
        ReportPlace();
    }

    protected override void Awake()
    {
        _states = new AthleteStates(World.Failures, Name);
        _visual = SceneObject.GetComponent<GBAthleteVisual>()!;
        _particlePreWarmer = SceneObject.GetComponent<ParticlePreWarmer>()!;
        Animator = SceneObject.GetComponent<Animator>()!;
        Animator.Clips = World.Views.Assets.Need<ModelClips>(AnimatorName).Clips;
        Animator.Definition = World.Views.Assets.Load<AnimatorDefinition>(AnimatorName);
        _visual.Figure.Skeleton = World.Views.Assets.Load<Skeleton>(AnimatorName);
        BallParent = SceneObject.CreateChild("ballParent");
        var joint = BallParent.AddComponent<JointFollower>();
        (joint.Figure, joint.Joint) = (_visual.Figure, BodyPart.BallJoint.Name);
    }

    protected override void ManagedAwake()
    {
        _effectsParent.Initialize(_genericModule);
        _particlePreWarmer.Init();
        SubscribeToEvent<ForceExitActorsEvent>(_ => ForceExit());
        SubscribeToEvent<GoalShownEvent>(TakeGoal);
        SubscribeToOwn<ForceExitActorEvent>(e => e.Id, _ => ForceExit());
        SubscribeToOwn<ForceUpdateActorEvent>(e => e.ActorId, _ => _states.UpdateState());
        SubscribeToOwn<ActionSourceExecutedEvent>(e => e.AthleteId, TellSourceExecuted);
        SubscribeToOwn<RepositionActorEvent>(e => e.Id, Reposition);
        SubscribeToOwn<ReparentBallEvent>(e => e.HolderId, e => e.Ball.AttachBallToAthlete(BallParent, ID));
        SubscribeToOwn<ActorSelectedEvent>(e => e.ActorId, _ => ObeyUser());
        SubscribeToOwn<GetWorldPositionForActorEvent>(e => e.Id, e => e.Result = new WorldPositionData(Transform));
        SubscribeToOwn<GetWorldPositionForBodyPartEvent>(e => e.AthleteId, e => e.Result = GetBodyPart(e.BodyPart));
        SubscribeToOwn<PlayEndMatchAnimationEvent>(e => e.AthleteId, e => StartRoutine(PrepareMatchEnd(e.Clip)));
    }

    protected override void Update()
    {
        if (!IsInitialized)
        {
            return;
        }

        Animator.SetBool(WithBallBool, CurrentState is not null && Ball.IsAttachedTo(SceneObject));
        _visual.Figure.LookAt = IsWatchingBall ? Ball.Transform.Position : null;
    }

    private void TakeGoal(GoalShownEvent goal)
    {
        var way = 1 + _module.Chance.Next(WaysToTakeGoal);
        Animator.SetFloat(GoalFloat, goal.ScoringSide == Side ? way : -way);
    }

    private void ReportPlace() => _module.UpdateAthleteWorldPosition(ID, new WorldPositionData(Transform));

    private void Reposition(RepositionActorEvent request)
    {
        // Hidden for the jump, so that nothing draws a line across the pitch.
        SetEffectsVisible(false);
        ForceExit();
        Animator.SetFloat(GoalFloat, 0f);
        (Transform.Position, Transform.Rotation) = (request.Position, request.Rotation);
        SetEffectsVisible(true);
    }

    private void ObeyUser()
    {
        if (_module.GetSelectedAthlete() == ID)
        {
            ForceExit();
        }
    }

    private void TellSourceExecuted(ActionSourceExecutedEvent executed)
    {
        if (CurrentState?.State == executed.State)
        {
            CurrentState.SourceExecuted();
        }
    }

    private IEnumerator<Wait> PrepareMatchEnd(string clip)
    {
        // An athlete first finishes what he does with the ball.
        while (IsWithBall)
        {
            yield return Wait.Seconds(SecondsBetweenLooks);
        }

        OverrideAnimation(clip, EndMatchClip);

        // A tackle that is still to end takes with it whatever waits for its end.
        while (CurrentState?.State != ActionState.MatchEnd)
        {
            _module.OnMathEndPlayed(ID);
            yield return Wait.NextStep;
        }
    }
}
