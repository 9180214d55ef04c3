using System.Globalization;
using System.Text.Json.Nodes;

namespace Sixaside.Samples;

/// <summary>Finds things in the game server's answers. A path has names and places in lists: "widgets.0.payload.points".</summary>
public static class AnswerReading
{
    public static JsonNode? At(this JsonNode? answer, string path) => path.Split('.').Aggregate(answer, (node, part) => node switch
    {
        JsonArray list => list.ElementAtOrDefault(int.Parse(part, CultureInfo.InvariantCulture)),
        _ => node?[part],
    });

    /// <returns>An empty text if there is none.</returns>
    public static string Text(this JsonNode? answer, string path) => (string?)answer.At(path) ?? "";

    public static int Number(this JsonNode? answer, string path) => (int)answer.At(path)!;

    public static bool Is(this JsonNode? answer, string path) => (bool)answer.At(path)!;

    public static List<JsonNode> List(this JsonNode? answer, string path) => [.. answer.At(path)!.AsArray().Select(item => item!)];

    /// <summary>What the cards of a scene or a summary say.</summary>
    public static List<JsonNode> Cards(this JsonNode? scene) => [.. scene.List("widgets").Select(widget => widget["payload"]!)];

    /// <summary>What can be pressed, wherever it stands.</summary>
    /// <param name="action">The one kind that is looked for.</param>
    public static IEnumerable<string> Signatures(this JsonNode? answer, string? action = null) => answer switch
    {
        JsonObject one when one.ContainsKey("sig") && (action is null || one.Text("action") == action) => [one.Text("sig")],
        JsonObject other => other.SelectMany(member => member.Value.Signatures(action)),
        JsonArray list => list.SelectMany(item => item.Signatures(action)),
        _ => [],
    };
}
