namespace Sixaside.Stadium;

/// <summary>Where things stand, in tiles from the centre spot.</summary>
internal static class Field
{
    public const float HalfWidth = 28f;
    public const float HalfDepth = 13.5f;

    /// <summary>Painted ground outside the lines.</summary>
    public const float Apron = 4f;

    public const float BoardDistance = 0.9f;
    public const float BoardHeight = 1f;

    public const float GoalHalfWidth = 2.6f;
    public const float GoalHeight = 2.4f;
    public const float GoalDepth = 1.6f;
    public const float GoalRoof = 0.7f;
}
