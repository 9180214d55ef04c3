namespace Client.Match.Bridge;

/// <summary>What the engine calls a kind of stamina.</summary>
public static class StaminaTypeFactory
{
    public static Engine.Board.AthleteStaminaType Create(AthleteStaminaType type) => type switch
    {
        AthleteStaminaType.Sprint => Engine.Board.AthleteStaminaType.Sprint,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, "The engine knows no such stamina."),
    };
}
