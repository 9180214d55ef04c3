namespace Client.Match;

/// <summary>What an athlete on the pitch is doing.</summary>
public enum ActionState
{
    None = 0,
    Idle = 1,
    Move = 2,
    Pass = 3,
    ReceivePass = 4,
    Kick = 5,
    Tackle = 6,
    Intercept = 7,
    PickUpBall = 8,
    GKSave = 9,
    DefendBall = 10,
    GKGetReady = 11,
    Steal = 12,
    MatchEnd = 13,
    SlidingTackle = 14,
}
