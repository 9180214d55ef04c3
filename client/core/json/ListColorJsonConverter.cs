using Newtonsoft.Json;
using Scene;

namespace Client.Core.Json;

/// <summary>Colours in one text, each followed by "//". What is no text leaves the colours as they were.</summary>
public sealed class ListColorJsonConverter : JsonConverter<List<Color>>
{
    private const string Separator = "//";

    public override void WriteJson(JsonWriter writer, List<Color>? value, JsonSerializer serializer) =>
        writer.WriteValue(string.Concat((value ?? []).Select(color => $"{color}{Separator}")));

    public override List<Color> ReadJson(
        JsonReader reader, Type objectType, List<Color>? existingValue, bool hasExistingValue, JsonSerializer serializer) =>
        ColorJsonConverter.ReadText(reader) is { } text
            ? [.. text.Split(Separator, StringSplitOptions.RemoveEmptyEntries).Select(ColorJsonConverter.Read)]
            : existingValue ?? [];
}
