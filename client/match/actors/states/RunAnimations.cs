using Client.Match.Bridge;

namespace Client.Match.Actors.States;

/// <summary>The triggers of the animator's ways to run.</summary>
internal static class RunAnimations
{
    public const string Run = "Run";

    public static string GetAnimationTrigger(TypeOfMovement movement, bool hasBall) => (movement, hasBall) switch
    {
        (TypeOfMovement.Walk, false) => "Walk",
        (TypeOfMovement.Run, false) => Run,
        (TypeOfMovement.Sprint, false) => "Sprint",
        (TypeOfMovement.Nitro, false) => "Nitro",
        (TypeOfMovement.Exhausted, false) => "Exhausted",
        (TypeOfMovement.Sprint or TypeOfMovement.Nitro, true) => "SprintWithBall",
        _ => hasBall ? "RunWithBall" : Run,
    };
}
