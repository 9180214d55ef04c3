using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Scene.Objects;
using Scene.Views;

namespace Client.Match.Actors;

/// <summary>
/// What tells an athlete from the others: whom the user steers and where to, who would be next, and which opponent has the ball.
/// </summary>
public sealed class GBAthleteMarks : AthleteBehaviour<IMatchActorsModuleInternal>
{
    private const float IndicatorHeight = 0.01f;

    [ViewPart] private readonly SceneObject _nextTargetMarker = null!;
    [ViewPart] private readonly SceneObject _ballPossessedVfx = null!;

    private GBMatchAthleteActor _athlete = null!;
    private GBActorDirectionVector? _directionVector;
    private Quaternion _dmvRotation = Quaternion.Identity;

    public override string AthleteId => _athlete.ID;

    public void SetIndicators(GBActorDirectionVector vector)
    {
        _directionVector = vector;
        vector.SceneObject.SetParent(SceneObject, keepWorldPose: false);
        vector.Transform.LocalPosition = new Vector3(0f, IndicatorHeight, 0f);
        vector.SetType(GBActorDirectionVector.Type.Default);
        vector.SceneObject.SetActive(false);
    }

    protected override void Awake() => _athlete = SceneObject.GetComponentInParent<GBMatchAthleteActor>()!;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<StartActorsEvent>(_ => SceneObject.SetActive(true));
        SubscribeToEvent<DeselectAllActorsEvent>(DeselectUnless);
        SubscribeToEvent<NextSelectionTargetChangedEvent>(e => _nextTargetMarker.SetActive(e.ActorID == AthleteId));
        SubscribeToEvent<GetDMVForwardEvent>(TellDirection);
        SubscribeToEvent<SetOpponentBallOwnerEffectEvent>(MarkBallOwner);
        SubscribeToOwn<BallAttachedToActorEvent>(e => e.ActorId, _ => ShowPossession());
        SubscribeToOwn<ActorSelectedEvent>(e => e.ActorId, _ => SetSelection(isVisible: true));
        SubscribeToOwn<DeselectActorEvent>(e => e.ActorID, _ => SetSelection(isVisible: false));
        SubscribeToOwn<RotateDirectionVectorEvent>(e => e.ActorID, e => _dmvRotation = e.Rotation);
        SubscribeToOwn<SetDirectionVectorEvent>(e => e.AthleteID, e => _directionVector?.SetType(e.Type));
    }

    // When the body has turned: the stick's direction does not turn with it.
    protected override void LateUpdate()
    {
        if (_directionVector is { SceneObject.IsActive: true } vector)
        {
            vector.Transform.Rotation = _dmvRotation;
        }
    }

    private void DeselectUnless(DeselectAllActorsEvent request)
    {
        SetSelection(request.ExcludedActorId == AthleteId);
        _ballPossessedVfx.SetActive(false);
    }

    private void SetSelection(bool isVisible)
    {
        _directionVector?.SceneObject.SetActive(isVisible);
        if (isVisible)
        {
            _module.UpdatePointer(AthleteId, _athlete.Side);
            _dmvRotation = _athlete.Transform.Rotation;
        }
    }

    private void MarkBallOwner(SetOpponentBallOwnerEffectEvent request)
    {
        if (_athlete.Side == TeamSide.Away && (request.AthleteId is null || request.AthleteId == AthleteId))
        {
            _ballPossessedVfx.SetActive(request.IsActive);
        }
    }

    private void ShowPossession()
    {
        if (_athlete.Side == TeamSide.Away)
        {
            _module.UpdatePointer(AthleteId, TeamSide.Away);
        }
        else
        {
            _module.HidePointer(TeamSide.Away);
            _module.CheckStaminaView();
        }
    }

    private void TellDirection(GetDMVForwardEvent question)
    {
        if (_directionVector is not null && _module.GetSelectedAthlete() == AthleteId)
        {
            question.Result = Vector3.Transform(Vector3.UnitZ, _dmvRotation).ConvertXZToVector2();
        }
    }
}
