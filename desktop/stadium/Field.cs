namespace Sixaside.Stadium;

/// <summary>What lies around the lines, in tiles. The lines themselves are the game's business.</summary>
internal static class Field
{
    /// <summary>Painted ground outside the lines.</summary>
    public const float Apron = 4f;

    public const float BoardDistance = 0.9f;
    public const float BoardHeight = 1f;
}
