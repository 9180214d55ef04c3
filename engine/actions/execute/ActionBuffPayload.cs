using Engine.Board;

namespace Engine.Actions.Execute;

/// <summary>A buff on its way to an athlete: events carry it from the action that grants it to the collision that fires it.</summary>
public sealed class ActionBuffPayload(ActionBuffTemplateData buff, string invokerActionId, AthleteTeamSide targetSide)
{
    public ActionBuffTemplateData Buff { get; } = buff;

    public string InvokerActionId { get; } = invokerActionId;

    public AthleteTeamSide TargetSide { get; } = targetSide;

    public AthleteBuffType Type => Buff.Type;

    public float Factor => Buff.Factor;

    public float Duration => Buff.Duration;

    public float Radius => Buff is SmashOpponentsBuffTemplate smash ? smash.Radius : 1;

    public IReadOnlyList<AthleteActionType> Triggers => Buff.Triggers;

    public ActionBuffPayload SetSide(AthleteTeamSide side) => new(Buff, InvokerActionId, side);
}
