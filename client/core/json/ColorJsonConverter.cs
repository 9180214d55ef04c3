using Newtonsoft.Json;
using Scene;

namespace Client.Core.Json;

/// <summary>A colour as "#RRGGBBAA". What is no colour reads as white, so that a wrong word costs a tint and not a team.</summary>
public sealed class ColorJsonConverter : JsonConverter<Color>
{
    private static readonly Dictionary<string, string> Names = new(StringComparer.OrdinalIgnoreCase)
    {
        ["red"] = "FF0000",
        ["cyan"] = "00FFFF",
        ["blue"] = "0000FF",
        ["darkblue"] = "0000A0",
        ["lightblue"] = "ADD8E6",
        ["purple"] = "800080",
        ["yellow"] = "FFFF00",
        ["lime"] = "00FF00",
        ["fuchsia"] = "FF00FF",
        ["white"] = "FFFFFF",
        ["silver"] = "C0C0C0",
        ["grey"] = "808080",
        ["black"] = "000000",
        ["orange"] = "FFA500",
        ["brown"] = "A52A2A",
        ["maroon"] = "800000",
        ["green"] = "008000",
        ["olive"] = "808000",
        ["navy"] = "000080",
        ["teal"] = "008080",
        ["aqua"] = "00FFFF",
        ["magenta"] = "FF00FF",
    };

    public override void WriteJson(JsonWriter writer, Color value, JsonSerializer serializer) => writer.WriteValue(value.ToString());

    public override Color ReadJson(
        JsonReader reader, Type objectType, Color existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        Read(ReadText(reader));

    /// <summary>Nothing for a value that is no text, however much it holds.</summary>
    internal static string? ReadText(JsonReader reader)
    {
        if (reader.TokenType is JsonToken.StartObject or JsonToken.StartArray)
        {
            reader.Skip();
        }

        return reader.Value as string;
    }

    internal static Color Read(string? text) => TryRead(text, out var color) ? color : Color.White;

    /// <summary>Understands a name such as "orange", too.</summary>
    internal static bool TryRead(string? text, out Color color)
    {
        // Three and four digits are the short form of six and eight.
        var digits = text?.StartsWith('#') == true ? text[1..] : Names.GetValueOrDefault(text ?? string.Empty, "none");
        var full = digits.Length is 3 or 4 ? string.Concat(digits.Select(digit => $"{digit}{digit}")) : digits;
        return Color.TryParse(full, out color);
    }
}
