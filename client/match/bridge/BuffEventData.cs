namespace Client.Match.Bridge;

/// <summary>A boost or penalty of an athlete, as the pitch shows it.</summary>
public record BuffData(BuffType Type, string AthleteId, string SkillId, float Factor, float Duration)
{
    public override string ToString() => $"Type: {Type} AthleteId: {AthleteId} Factor {Factor} Duration {Duration}";
}

/// <summary>One that has just been given, and by whom.</summary>
public sealed record BuffEventData(
    string InvokerAthleteId, string InvokerActionId, BuffType Type, string AthleteId, string SkillId, float Factor, float Duration)
    : BuffData(Type, AthleteId, SkillId, Factor, Duration)
{
    public override string ToString() => base.ToString();
}

public enum BuffType
{
    Silenced = 0,
    BoostSelf = 1,
    BoostTeammate = 2,
    BoostTeammates = 3,
    SmashTarget = 4,
    SmashOpponent = 5,
    SmashOpponents = 6,
}
