using Engine.Board.Events;
using Engine.Bots.Core;

namespace Engine.Board;

/// <summary>What travels with an action besides its target.</summary>
public class ActionPayload(
    List<AthleteBoardEvent>? events = null, List<BTreeLogStep>? logs = null, List<AthleteGestureType>? gestures = null)
{
    public List<AthleteBoardEvent> Events { get; } = events ?? [];

    public List<AthleteGestureType> Gestures { get; } = gestures ?? [];

    public List<BTreeLogStep> Logs { get; } = logs ?? [];

    /// <summary>The ending by which the pitch finds the matching clip: ":" and the first gesture.</summary>
    internal static string GetGestureId(List<AthleteGestureType> gestures) =>
        gestures.Count == 0 ? string.Empty : $":{gestures[0].GetMemberValue()}";
}

/// <summary>What the user's fingers did.</summary>
public sealed class ActionUserInputPayload(
    Vector2? joystickInput = null,
    float? tapSeconds = null,
    List<AthleteBoardEvent>? events = null,
    List<BTreeLogStep>? logs = null,
    List<AthleteGestureType>? gestures = null)
    : ActionPayload(events, logs, gestures)
{
    private const float ShortestTap = 0.1f;

    private float _tapSeconds = tapSeconds ?? -1;

    public Vector2? JoystickInput { get; private set; } = joystickInput;

    /// <summary>The stick's world angle, or -1 while it rests.</summary>
    public int JoystickLookAt => JoystickInput?.ToWorldAngle() ?? -1;

    public float TapSeconds => MathF.Max(ShortestTap, _tapSeconds);

    public ActionUserInputPayload UpdateUserInput(Vector2? joystickInput, float? tapSeconds)
    {
        _tapSeconds = tapSeconds ?? _tapSeconds;
        JoystickInput = joystickInput;
        return this;
    }
}
