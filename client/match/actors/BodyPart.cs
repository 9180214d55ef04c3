namespace Client.Match.Actors;

/// <summary>A joint of the figure that rules or markers need.</summary>
public sealed record BodyPart(string Name)
{
    public static readonly BodyPart LeftToes = new("Toes_L");
    public static readonly BodyPart RightToes = new("Toes_R");
    public static readonly BodyPart Chest = new("Chest_M");
    public static readonly BodyPart Head = new("Head_M");
    public static readonly BodyPart LeftAnkle = new("Ankle_L");

    /// <summary>Where the ball is when the athlete has it: at the feet, or between the hands of a goalkeeper who has caught it.</summary>
    public static readonly BodyPart BallJoint = new("ballRoot_jnt");
}
