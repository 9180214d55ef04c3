using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Client.Core.Timers;
using Client.Match.Actors.Ui;
using Scene.Rendering;

namespace Client.Match.Input;

/// <summary>What the panel and its parts call. Directions are those of the stick: x right, y up the pitch.</summary>
public interface IMatchInputModuleInternal
{
    /// <inheritdoc cref="MatchInputData.MoveInput"/>
    Vector2 MoveInput { get; }

    Camera MatchCamera { get; }

    Camera UICamera { get; }

    /// <summary>How long a full bar waits before it plays the ball.</summary>
    float StayAtMaxSeconds { get; }

    float InputDelay { get; }

    float SprintBurstSeconds { get; }

    void HandleDirection(Vector2 direction);

    void PassClicked(float pressSeconds, Vector2 direction);

    void LobClicked(float pressSeconds, Vector2 direction);

    void KickClicked(float pressSeconds, Vector2 direction);

    void SwitchClicked();

    void TackleClicked();

    void SlidingTackleClicked(Vector2 direction);

    void OffensiveSkillClicked(string skillId, Vector2 direction);

    void DefensiveSkillClicked(string skillId, Vector2 direction);

    /// <param name="direction">Nothing lets the athlete stand.</param>
    /// <param name="isSprintActive">A sprint begins: then this moves no athlete.</param>
    void HandleMove(Vector2 direction, bool isSprintActive);

    void HandleSprint(Vector2 direction, float holdDuration);

    void HandleAutoSteal(float holdDuration);

    string? GetSelectedAthlete();

    Vector3 GetAthletePosition(string athleteId);

    void UpdateStaminaView(StaminaViewMode mode);

    /// <summary>How long this button can be held.</summary>
    float GetMaxIntensity(InputButtonType button);

    bool CanShowSlider(InputButtonType button);

    bool ShouldStartIntensity(InputButtonType button);

    bool IsKickOffState();

    /// <summary>Whether the stick alone asks for a sprint.</summary>
    bool SprintRequested(Vector2 direction);

    bool TryGetSkillTimer(string skillId, [NotNullWhen(true)] out KORVUTimer? timer);

    /// <summary>True when a skill that moves its athlete has taken the direction.</summary>
    bool HandleMoveSkill(Vector2 direction);
}
