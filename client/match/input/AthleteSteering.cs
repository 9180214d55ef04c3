using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Features.Skills;
using Client.Match.Actors;
using Client.Match.Actors.States;
using Client.Match.Bridge;
using Client.Match.Field;
using Client.Match.Setup;
using Engine.Actions.Tutorial;
using Engine.Board;
using Scene.Rendering;

namespace Client.Match.Input;

/// <summary>Moves the selected athlete as the stick says.</summary>
internal sealed class AthleteSteering(BaseClient client) : ClientPart(client)
{
    private readonly PlayerActionData _data = client.GetRecord<PlayerActionData>();
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchActorsModule _actors = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly ISkillStateModule _skills = null!;
    [Neighbour] private readonly IActionFactory _actions = null!;
    [Neighbour] private readonly IEngineHandler _engine = null!;

    /// <param name="athlete">Whom the user steers.</param>
    /// <param name="direction">Of the stick.</param>
    /// <param name="isSprintActive">A sprint has begun: it leads the athlete from now on.</param>
    public void Move(AthleteModel athlete, Vector2 direction, bool isSprintActive)
    {
        if (!_data.IsMoveAllowed || IsBusy(athlete) || isSprintActive)
        {
            return;
        }

        var target = GetMovePositionFor(athlete, direction);
        var tile = _field.GetClosestTileToPosition(target);
        if (_match.IsKickOffState)
        {
            // Until the ball is played, athletes only turn.
            _actors.StartAction(_actions.Create(ActionState.Idle, athlete.ID, tile, athlete.Cords, action: null, range: 0f), target);
            return;
        }

        var runs = direction.Length() > _data.RunMagnitude || _match.GetBallData().HolderID == athlete.ID;
        Start(athlete, tile, target, runs ? TypeOfMovement.Run : TypeOfMovement.Walk);
    }

    public void Stop(AthleteModel athlete)
    {
        if (!_data.IsInputAllowed
            || !_data.IsMoveAllowed
            || _actors.GetCurrentAction(athlete.ID) is not { State: ActionState.Move } current)
        {
            return;
        }

        var stop = current.GPEAction is { } action
            ? new AthleteAction(MatchActorsData.StopActionId, level: 1, action.Type, action.AthleteId, action.To)
            : new AthleteAction(MatchActorsData.StopActionId, level: 1, AthleteActionType.Hold, athlete.ID, current.To.ToVector2());
        _actors.StartAction(_actions.Create(ActionState.Move, athlete.ID, current.To, current.From, stop, range: 0f));
    }

    public void Sprint(AthleteModel athlete, Vector2 direction, float seconds)
    {
        if (_match.IsKickOffState || ShouldAbortSprint(athlete))
        {
            return;
        }

        var target = GetMovePositionFor(athlete, direction);
        Start(athlete, _field.GetClosestTileToPosition(target), target, TypeOfMovement.Sprint, seconds);
    }

    public void SprintToBall(AthleteModel athlete, float seconds)
    {
        if (_actors.GetCurrentAction(athlete.ID)?.State != ActionState.Steal)
        {
            var ball = _match.GetBallData().Cords;
            Start(athlete, ball, _field.GetPositionOfTile(ball), TypeOfMovement.Sprint, seconds);
        }
    }

    /// <summary>Lets a skill that moves its athlete go on in another direction. False when there is none at work.</summary>
    public bool SteerSkill(AthleteModel athlete, Vector2 direction)
    {
        if (!_data.IsMoveAllowed || _skills.GetActiveSkill()?.Action is not { State: ActionState.Move } skill || IsBusy(athlete))
        {
            return false;
        }

        if (skill.AthleteID != athlete.ID)
        {
            _skills.StopActiveSkill();
            return false;
        }

        var wanted = direction.EqualsWithTolerance(Vector2.Zero) ? _actors.GetSelectedDMV() : direction;
        var target = GetMovePositionFor(athlete, wanted);
        if (!IsAt(athlete, target))
        {
            _actors.StartAction(skill, target);
        }

        return true;
    }

    /// <summary>
    /// Where a direction leads, inside the lines. Any deflection aims a full stretch ahead: the stick says how fast, not how far.
    /// </summary>
    public Vector3 GetMovePositionFor(AthleteModel athlete, Vector2 direction)
    {
        var way = direction * _data.DistancePerInput;
        if (way.Length() < _data.DistancePerInput)
        {
            way = direction.NormalizeOrZero() * _data.DistancePerInput;
        }

        var place = _field.ClampWithinBounds(_field.GetPositionOfTile(athlete.Cords) + way.ConvertVec2ToXZ()).FlattenY();
        if ((_engine.Control as TutorialControl)?.Tutorial.CurrentChapter.GetMoveZone(athlete.ID) is { } zone)
        {
            // A chapter keeps its athletes in the picture.
            var (one, other) = (_field.GetPositionOfTile(zone.From.ToVector2Int()), _field.GetPositionOfTile(zone.To.ToVector2Int()));
            place = Vector3.Clamp(place, Vector3.Min(one, other), Vector3.Max(one, other)).FlattenY();
        }

        // The ball before the feet stays in, too, except between the rivals' posts.
        const float Nearest = PitchLayout.HalfLength - PitchLayout.RoomForBall;
        var isAtGoal = Math.Abs(place.Z) <= PitchLayout.GoalHalfWidth;
        return place with { X = Math.Clamp(place.X, -Nearest, isAtGoal ? PitchLayout.HalfLength : Nearest) };
    }

    private bool ShouldAbortSprint(AthleteModel athlete) =>
        !_data.IsMoveAllowed || _skills.GetActiveSkill()?.Action?.State == ActionState.Move || IsBusy(athlete);

    /// <summary>Whether the athlete does something that the stick may not break off.</summary>
    private bool IsBusy(AthleteModel athlete) => _actors.GetCurrentAction(athlete.ID)?.State switch
    {
        null or ActionState.Move or ActionState.ReceivePass => false,

        // Before a kick-off that is a turn, and the stick may have another idea before its end.
        ActionState.Idle => !_match.IsKickOffState,
        _ => true,
    };

    /// <summary>
    /// Against a line there is no way left: an athlete who set out all the same would twitch between running and standing.
    /// </summary>
    private bool IsAt(AthleteModel athlete, Vector3 target) =>
        _actors.GetPositionData(athlete.ID).Position.GroundDistanceTo(target) < AthleteMotion.ArrivalDistance;

    private void Start(AthleteModel athlete, Vector2Int tile, Vector3 target, TypeOfMovement type, float seconds = -1f)
    {
        if (IsAt(athlete, target))
        {
            Stop(athlete);
            return;
        }

        var payload = new MovePayload(athlete.ID, athlete.Cords, tile, tile.ToVector2(), type, seconds);
        if (_match.CreateActionDataForMovement(payload) is { GPEAction: not null } action)
        {
            _actors.StartAction(action, target);
        }
    }
}
