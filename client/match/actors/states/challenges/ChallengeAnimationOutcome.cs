namespace Client.Match.Actors.States.Challenges;

/// <summary>What both sides of a challenge show. The animator knows these numbers.</summary>
public enum ChallengeAnimationOutcome
{
    Success = 1,
    OpponentLoseFront = 2,
    OpponentLoseBack = 3,
    Fail = 4,
    FailOpponent = 6,
    OutOfReach = 8,
}
