using System.Globalization;
using System.Numerics;
using Scene.Layout;

namespace Scene.Views;

/// <summary>Reads several numbers from one attribute.</summary>
internal static class Lengths
{
    /// <summary>So many numbers, any count when none is given, or nothing when the attribute is not there.</summary>
    public static float[]? Read(ContentElement element, string attribute, params int[] counts)
    {
        if (element.Text(attribute) is not { } text)
        {
            return null;
        }

        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var numbers = new float[words.Length];
        for (var i = 0; i < words.Length; i++)
        {
            if (!float.TryParse(words[i], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
            {
                throw element.Fail($"'{attribute}' has '{words[i]}', which is no number.");
            }
        }

        return counts.Length == 0 || counts.Contains(numbers.Length)
            ? numbers
            : throw element.Fail($"'{attribute}' takes {string.Join(" or ", counts)} numbers.");
    }

    /// <summary>One number for all edges, two for the sides and for top and bottom, or four: left, top, right, bottom.</summary>
    public static Edges? ReadEdges(ContentElement element, string attribute) => Read(element, attribute, 1, 2, 4) switch
    {
        null => null,
        [var all] => new Edges(all),
        [var sides, var ends] => new Edges(sides, sides, ends, ends),
        var four => new Edges(four[0], four[2], four[1], four[3]),
    };

    public static Vector2? ReadVector(ContentElement element, string attribute) =>
        Read(element, attribute, 1, 2) switch
        {
            null => null,
            [var both] => new Vector2(both),
            var pair => new Vector2(pair[0], pair[1]),
        };

    /// <summary>Words such as "top left"; what is not said is the middle.</summary>
    public static Vector2? ReadCorner(ContentElement element, string attribute)
    {
        if (element.Text(attribute) is not { } text)
        {
            return null;
        }

        var corner = new Vector2(0.5f);
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            corner = word switch
            {
                "left" => corner with { X = 0f },
                "right" => corner with { X = 1f },
                "top" => corner with { Y = 1f },
                "bottom" => corner with { Y = 0f },
                "center" => corner,
                _ => throw element.Fail($"'{attribute}' has '{word}'; it can be left, right, top, bottom and center."),
            };
        }

        return corner;
    }
}
