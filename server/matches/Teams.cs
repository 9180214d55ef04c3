using System.Text.Json.Serialization;

namespace Server.Matches;

/// <summary>Who plays whom, as the screens show it.</summary>
public sealed record Teams([property: JsonPropertyName("home")] Team Home, [property: JsonPropertyName("away")] Team Away);

/// <param name="Uniform">Id of a kit.</param>
/// <param name="Flag">Empty: the client draws one.</param>
public sealed record Team(
    [property: JsonPropertyName("uniform")] string Uniform,
    [property: JsonPropertyName("name")] string Name,
    [property: JsonPropertyName("flag")] string Flag,
    [property: JsonPropertyName("teamPower")] int Power);
