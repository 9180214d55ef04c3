using System.Text.Json;
using System.Text.Json.Serialization;
using Server.Players;

namespace Server.Matches;

/// <summary>Where the athletes stand when a match begins, as the engine's own placements have it. The home side has the ball.</summary>
public sealed class KickOff
{
    public const string Home = "home";
    public const string Away = "away";

    private readonly Dictionary<(string Side, string Role, int RoleIndex), Place> _places;

    public KickOff(string contentFolder)
    {
        var file = Path.Combine(contentFolder, "match", "56x27-board-presets.json");
        _places = Read(file).Athletes.ToDictionary(place => (place.Side, place.Role, place.RoleIndex));
    }

    /// <param name="side">The athlete's.</param>
    /// <param name="position">The athlete's in the line-up.</param>
    public Place PlaceOf(string side, LineUpPosition position) => _places[(side, BoardMaker.RoleName(position.Role), position.Index)];

    private static Position Read(string file)
    {
        try
        {
            return JsonSerializer.Deserialize<Presets>(File.ReadAllBytes(file))!.Positions.Start[0];
        }
        catch (Exception e) when (e is JsonException or NullReferenceException or ArgumentOutOfRangeException)
        {
            throw new InvalidDataException($"{file}: There is no position \"Start\": {e.Message}", e);
        }
    }

    public sealed record Place(
        [property: JsonPropertyName("side")] string Side,
        [property: JsonPropertyName("role")] string Role,
        [property: JsonPropertyName("roleIndex")] int RoleIndex,
        [property: JsonPropertyName("cords")] Tile At,
        [property: JsonPropertyName("lookAt")] int LookAt);

    private sealed record Presets([property: JsonPropertyName("positions")] Positions Positions);

    private sealed record Positions(IReadOnlyList<Position> Start);

    private sealed record Position([property: JsonPropertyName("athletes")] IReadOnlyList<Place> Athletes);
}
