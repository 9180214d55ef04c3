using Engine.Board.Events;
using Engine.Bots.Core;

namespace Engine.Board;

/// <summary>What travels with an action besides its target.</summary>
public abstract class ActionPayload
{
    public List<AthleteBoardEvent> Events { get; } = [];

    public List<AthleteGestureType> Gestures { get; } = [];

    public List<BTreeLogStep> Logs { get; } = [];

    /// <summary>The ending by which the pitch finds the matching clip: ":" and the first gesture.</summary>
    internal static string GetGestureId(List<AthleteGestureType> gestures) =>
        gestures.Count == 0 ? string.Empty : $":{gestures[0].GetMemberValue()}";
}

/// <summary>What the user's fingers did.</summary>
public sealed class ActionUserInputPayload : ActionPayload
{
    private const float ShortestTap = 0.1f;

    private float _tapSeconds;

    public Vector2? JoystickInput { get; private set; }

    /// <summary>The stick's world angle, or -1 while it rests.</summary>
    public int JoystickLookAt => JoystickInput?.ToWorldAngle() ?? -1;

    public float TapSeconds => MathF.Max(ShortestTap, _tapSeconds);

    public void UpdateUserInput(Vector2? joystickInput, float? tapSeconds)
    {
        _tapSeconds = tapSeconds ?? _tapSeconds;
        JoystickInput = joystickInput;
    }
}
