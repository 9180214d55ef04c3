using System.Text.Json;
using System.Text.Json.Serialization;
using Server.Players;

namespace Server.Matches;

/// <summary>Where everybody stands when a match begins, as the engine's own placements have it. The home side has the ball.</summary>
public sealed class KickOff
{
    private readonly Dictionary<(string Side, string Role, int RoleIndex), Place> _places;

    public KickOff(string contentFolder)
    {
        var file = Path.Combine(contentFolder, "match", "56x27-board-presets.json");
        var start = JsonSerializer.Deserialize<Presets>(File.ReadAllBytes(file))?.Positions.Start is [var first, ..]
            ? first
            : throw new InvalidDataException($"{file}: There is no position \"Start\".");
        _places = start.Athletes.ToDictionary(place => (place.Side, place.Role, place.RoleIndex));
    }

    public Place this[string side, LineUpPosition position] => _places[(side, BoardMaker.RoleName(position.Role), position.Index)];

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
