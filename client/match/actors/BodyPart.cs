namespace Client.Match.Actors;

/// <summary>A joint of the figure that rules or markers need.</summary>
public sealed record BodyPart(string Name)
{
    public static readonly BodyPart Head = new("Head_M");

    /// <summary>Where a goalkeeper holds what he has caught.</summary>
    public static readonly BodyPart RightHand = new("Hand_R");

    /// <summary>Where the ball lies when the athlete runs with it.</summary>
    public static readonly BodyPart BallJoint = new("ballRoot_jnt");
}
