using System.Numerics;
using Client.Core.Tools;

namespace Client.Match.Bridge;

/// <summary>What the user can ask for with the panel.</summary>
public enum UserInputAction
{
    None = 0,
    Pass = 1,
    Lob = 2,
    Move = 3,
    Kick = 4,
    Switch = 5,
    Tackle = 6,
    SlidingTackle = 7,
}

public enum TypeOfMovement
{
    Walk = 0,
    Run = 1,
    Sprint = 2,
    Exhausted = 3,
    None = 4,
    Nitro = 5,
}

public enum MatchResult
{
    Undefined = 0,
    Tie = 1,
    HomeWin = 2,
    AwayWin = 3,
}

public enum AthleteStaminaType
{
    Sprint = 0,
}

/// <summary>The stick's wish for an athlete.</summary>
public sealed record MovePayload(
    string AthleteId, Vector2Int From, Vector2Int To, Vector2 Input, TypeOfMovement Type, float PressSeconds = -1f);

/// <summary>The engine could not decide for an athlete.</summary>
public sealed class GPEPickActionException(string message) : Exception(message);

/// <summary>The engine refused an action that was already under way.</summary>
public sealed class GPEExecuteActionException(string message) : Exception(message);

/// <summary>The match's views are to go.</summary>
public sealed record MatchExitEvent;
