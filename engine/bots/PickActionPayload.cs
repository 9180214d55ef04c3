namespace Engine.Bots;

public enum TapIntensityType
{
    Gentle,
    Strong,
}

/// <summary>What the user asked for, by a button or the stick.</summary>
/// <param name="actionId">A core action, a skill, or empty.</param>
/// <param name="joystickInput">Read as a direction, and by joystick moves as the point to go to.</param>
/// <param name="tapSeconds">How long the button was held; -1 for a skill button.</param>
public sealed class PickActionPayload(string actionId, Vector2? joystickInput, float tapSeconds)
{
    private const float StrongTapSeconds = 0.25f;

    public string ActionId { get; } = actionId;

    public Vector2? JoystickInput { get; } = joystickInput;

    public float TapSeconds { get; } = tapSeconds;

    public TapIntensityType TapIntensity => TapSeconds >= StrongTapSeconds ? TapIntensityType.Strong : TapIntensityType.Gentle;
}
