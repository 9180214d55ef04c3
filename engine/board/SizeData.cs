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
        : this(SizeDataExtensions.Attribute(size).Width, SizeDataExtensions.Attribute(size).Height)
    {
    }

    public Vector2 ToVector2() => new(Width, Height);
}

public static class SizeDataExtensions
{
    public static BoardSizes ToBoardSizes(this SizeData sizeData)
    {
        foreach (var size in Enum.GetValues<BoardSizes>())
        {
            if (new SizeData(size) == sizeData)
            {
                return size;
            }
        }

        throw new ArgumentException("No matching BoardSizes found for the given SizeData", nameof(sizeData));
    }

    /// <summary>For example "56x27", with which the names of a board's data begin.</summary>
    public static string ToSizeString(this BoardSizes boardSize)
    {
        var size = Attribute(boardSize);
        return $"{size.Width}x{size.Height}";
    }

    internal static BoardSizeAttribute Attribute(BoardSizes size) =>
        typeof(BoardSizes).GetField(size.ToString())?.GetCustomAttribute<BoardSizeAttribute>()
        ?? throw new ArgumentException("BoardSizes enum value must have a BoardSizeAttribute.", nameof(size));
}
