using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.States;
using Client.Match.Bridge;

namespace Client.Match.Actors;

/// <summary>An athlete's pending action: where in the world it aims, and what it looks like.</summary>
public sealed class StateActionData : ActionViewData
{
    /// <summary>Remains the action that it is made from: the engine knows it by its identity.</summary>
    public StateActionData(ActionViewData action, Vector3 targetPosition, StateParameters parameters)
        : base(action.State, action.AthleteID, action.To, action.From, action.GPEAction, action.Range, action.OutcomeType)
    {
        Guid = action.Guid;
        TargetPosition = targetPosition;
        Parameters = parameters;
    }

    public StateActionData(Vector3 targetPosition, StateParameters parameters, string athleteId)
        : base(athleteId)
    {
        TargetPosition = targetPosition;
        Parameters = parameters;
    }

    public Vector3 TargetPosition { get; init; }

    public StateParameters Parameters { get; }

    /// <summary>Lets a run begin before the kick-off, when athletes otherwise must not move.</summary>
    public bool OverrideConditions { get; set; }

    /// <summary>How much of the action's range lies between athlete and target: the square of the share, at most 1.</summary>
    public float DistanceFromMax(Vector3 athletePosition) =>
        Range == 0f ? 0f : Math.Min(Vector3.DistanceSquared(TargetPosition.FlattenY(), athletePosition.FlattenY()) / (Range * Range), 1f);
}
