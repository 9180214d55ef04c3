/*
 * Ties each named board size to its width and height, which reflection reads from the attribute on
 * the enum member. SizeData can be built from a name, and ToBoardSizes finds the name again by
 * comparing both numbers. A member without the attribute makes GetAttribute throw, while
 * ToBoardSizes passes over it.
 */
using System.Reflection;
using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>The boards that exist. The attribute is the only source of a size's numbers.</summary>
public enum BoardSizes
{
    [BoardSize(56, 27)]
    Size56X27 = 0,
}

[AttributeUsage(AttributeTargets.Field)]
public sealed class BoardSizeAttribute(int width, int height) : Attribute
{
    public int Width { get; } = width;

    public int Height { get; } = height;
}

/// <summary>Width and height of a board in tiles.</summary>
[method: JsonConstructor]
public sealed record SizeData(
    [property: JsonProperty("width")] int Width,
    [property: JsonProperty("height")] int Height)
{
    public SizeData(BoardSizes size)
        : this(SizeDataExtensions.GetAttribute(size).Width, SizeDataExtensions.GetAttribute(size).Height)
    {
    }

    /// <summary>
    /// BoardData subtracts one from both parts to get the last tile: 56 by 27 ends at (55, 26).
    /// </summary>
    public Vector2 ToVector2() => new(Width, Height);
}

public static class SizeDataExtensions
{
    /// <summary>
    /// Width and height must both match in this order, so 27 by 56 throws.
    /// </summary>
    public static BoardSizes ToBoardSizes(this SizeData sizeData)
    {
        foreach (var size in Enum.GetValues<BoardSizes>())
        {
            if (FindAttribute(size) is { } found && found.Width == sizeData.Width && found.Height == sizeData.Height)
            {
                return size;
            }
        }

        throw new ArgumentException("No matching BoardSizes found for the given SizeData");
    }

    /// <summary>For example "56x27", with which the names of a board's data begin.</summary>
    public static string ToSizeString(this BoardSizes boardSize)
    {
        var size = GetAttribute(boardSize);
        return $"{size.Width}x{size.Height}";
    }

    internal static BoardSizeAttribute GetAttribute(BoardSizes size) =>
        FindAttribute(size) ?? throw new ArgumentException("BoardSizes enum value must have a BoardSizeAttribute.");

    /// <summary>
    /// An undefined value turns into its number as text, which names no field, so the result is
    /// null.
    /// </summary>
    private static BoardSizeAttribute? FindAttribute(BoardSizes size) =>
        typeof(BoardSizes).GetField(size.ToString())?.GetCustomAttribute<BoardSizeAttribute>();
}
