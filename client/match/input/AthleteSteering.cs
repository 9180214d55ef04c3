using System.Numerics;
using Client.Core.Tools;
using Client.Features.Skills;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Field;
using Engine.Board;

namespace Client.Match.Input;

/// <summary>Moves the selected athlete as the stick says.</summary>
internal sealed class AthleteSteering(
    PlayerActionData data,
    IMatchModule match,
    IMatchActorsModule actors,
    IFieldModule field,
    ISkillStateModule skills,
    IActionFactory actions)
{
    private const string StopActionId = "core:stop";

    public void Move(AthleteModel athlete, Vector2 direction, bool isSprinting)
    {
        if (!data.IsMoveAllowed || isSprinting || IsBusy(athlete))
        {
            return;
        }

        var target = GetMovePositionFor(athlete, direction);
        var tile = field.GetClosestTileToPosition(target);
        if (match.IsKickOffState)
        {
            // Until the ball is played, athletes only turn.
            actors.StartAction(actions.Create(ActionState.Idle, athlete.ID, tile, athlete.Cords, action: null, range: 0f), target);
            return;
        }

        var runs = direction.Length() > data.RunMagnitude || match.GetBallData().HolderID == athlete.ID;
        Start(athlete, tile, target, runs ? TypeOfMovement.Run : TypeOfMovement.Walk);
    }

    public void Stop(AthleteModel athlete)
    {
        if (!data.IsInputAllowed || !data.IsMoveAllowed || actors.GetCurrentAction(athlete.ID) is not { State: ActionState.Move } current)
        {
            return;
        }

        var stop = current.GPEAction is { } action
            ? new AthleteAction(StopActionId, level: 1, action.Type, action.AthleteId, action.To)
            : new AthleteAction(StopActionId, level: 1, AthleteActionType.Hold, athlete.ID, current.To.ToVector2());
        actors.StartAction(actions.Create(ActionState.Move, athlete.ID, current.To, current.From, stop, range: 0f));
    }

    public void Sprint(AthleteModel athlete, Vector2 direction, float seconds)
    {
        var isSteeringSkill = skills.GetActiveSkill()?.Action?.State == ActionState.Move;
        if (!data.IsMoveAllowed || isSteeringSkill || match.IsKickOffState || IsBusy(athlete))
        {
            return;
        }

        var target = GetMovePositionFor(athlete, direction);
        Start(athlete, field.GetClosestTileToPosition(target), target, TypeOfMovement.Sprint, seconds);
    }

    public void SprintToBall(AthleteModel athlete, float seconds)
    {
        if (actors.GetCurrentState(athlete.ID) != ActionState.Steal)
        {
            var ball = match.GetBallData().Cords;
            Start(athlete, ball, field.GetPositionOfTile(ball), TypeOfMovement.Sprint, seconds);
        }
    }

    /// <summary>Lets a skill that moves its athlete go on in another direction. False when there is none at work.</summary>
    public bool SteerSkill(AthleteModel athlete, Vector2 direction)
    {
        if (!data.IsMoveAllowed || skills.GetActiveSkill()?.Action is not { State: ActionState.Move } skill || IsBusy(athlete))
        {
            return false;
        }

        if (skill.AthleteID != athlete.ID)
        {
            skills.StopActiveSkill();
            return false;
        }

        var wanted = direction.EqualsWithTolerance(Vector2.Zero) ? actors.GetSelectedDMV() : direction;
        actors.StartAction(skill, GetMovePositionFor(athlete, wanted));
        return true;
    }

    /// <summary>Where a direction leads, inside the lines. Any deflection aims a full stretch ahead: the stick says how fast, not how far.</summary>
    public Vector3 GetMovePositionFor(AthleteModel athlete, Vector2 direction)
    {
        var way = direction * data.DistancePerInput;
        if (way.Length() < data.DistancePerInput)
        {
            way = direction.NormalizeOrZero() * data.DistancePerInput;
        }

        // From where the figure is, not from the middle of its tile: a straight stick leads straight ahead.
        var target = actors.GetPositionData(athlete.ID).Position + way.ConvertVec2ToXZ();
        var inside = field.ClampWithinBounds(target).FlattenY();

        // A goalkeeper with the ball plays it; he does not run off with it.
        return athlete.Role == Bridge.AthleteRole.Goalkeeper
            ? field.GetPositionOfTile(match.KeepInBox(athlete.Side, field.GetClosestTileToPosition(inside)))
            : inside;
    }

    /// <summary>Whether the athlete does something that the stick may not break off.</summary>
    private bool IsBusy(AthleteModel athlete)
    {
        var hasBall = match.GetBallData().HolderID == athlete.ID;
        return actors.GetCurrentAction(athlete.ID)?.State switch
        {
            null or ActionState.Move or ActionState.ReceivePass => false,

            // Played away or won: where the stick points now, the athlete runs without waiting for the end of the clip.
            ActionState.Pass or ActionState.Kick => hasBall,
            ActionState.Tackle or ActionState.Intercept => !hasBall,
            _ => true,
        } || actors.GetCurrentState(athlete.ID) == ActionState.DefendBall;
    }

    private void Start(AthleteModel athlete, Vector2Int tile, Vector3 target, TypeOfMovement type, float seconds = -1f)
    {
        var payload = new MovePayload(athlete.ID, athlete.Cords, tile, tile.ToVector2(), type, seconds);
        if (match.CreateActionDataForMovement(payload) is { GPEAction: not null } action)
        {
            actors.StartAction(action, target);
        }
    }
}
