using System.Text.Json.Serialization;

namespace Server.Tables;

/// <summary>What teaches a new player, and when. The client has the lessons themselves.</summary>
public sealed record LessonTable(IReadOnlyList<Lesson> Lessons, IReadOnlyDictionary<int, string> StepNames);

/// <summary>Its names on the wire are the client's.</summary>
/// <param name="MatchNumber">Counted from 1, with the match that is being played.</param>
/// <param name="MatchAsset">Begins with that match. For the first one any name stands for the match that is a lesson.</param>
/// <param name="LobbyAsset">Begins with its summary.</param>
public sealed record Lesson(
    [property: JsonPropertyName("matchNumber")] int MatchNumber,
    [property: JsonPropertyName("matchAsset")] string? MatchAsset = null,
    [property: JsonPropertyName("lobbyAsset")] string? LobbyAsset = null);
