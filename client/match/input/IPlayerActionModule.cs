using System.Numerics;

namespace Client.Match.Input;

public enum UseSkillOutcome
{
    Success = 0,
    InputBlocked = 1,
    InvalidActionState = 2,
    SkillAlreadyActive = 3,
    GPESkillIsMissing = 4,
}

/// <summary>Turns what the user wants into actions of the selected athlete. Directions are the stick's: x right, y up the pitch.</summary>
public interface IPlayerActionModule
{
    void Pass(float pressSeconds);

    void Lob(float pressSeconds);

    void Kick(float pressSeconds);

    void Switch();

    UseSkillOutcome HandleSkill(string skillId);

    void SlidingTackle();

    void Tackle();

    /// <param name="direction">Of the stick.</param>
    /// <param name="isSprintActive">A sprint begins: then this is none of its business.</param>
    void Move(Vector2 direction, bool isSprintActive);

    /// <summary>Steers an athlete whose skill keeps it moving. False when there is none.</summary>
    bool HandleMoveSkill(Vector2 direction);

    /// <summary>Runs to the ball.</summary>
    void HandleAutoSteal(float holdDuration);

    void Stop();

    void Sprint(Vector2 direction, float pressedSeconds);

    /// <summary>Whether buttons count.</summary>
    void SetInputAllowed(bool isAllowed);

    /// <summary>Whether the stick counts.</summary>
    void SetMoveAllowed(bool isAllowed);
}
