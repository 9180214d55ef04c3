using System.Text.Json;
using System.Text.Json.Serialization;
using Server.Players;

namespace Server.Matches;

/// <summary>Where everybody stands when a match begins, as the engine's own placements have it.</summary>
public sealed class KickOff
{
    public const string Home = "home";
    public const string Away = "away";

    // As the file has them: the home side has the ball.
    private readonly Dictionary<(string Side, string Role, int RoleIndex), Place> _places;

    public KickOff(string contentFolder)
    {
        var file = Path.Combine(contentFolder, "match", "56x27-board-presets.json");
        _places = Read(file).Athletes.ToDictionary(place => (place.Side, place.Role, place.RoleIndex));
    }

    /// <summary>The first ball is worth a few wins in a hundred, so the sides take turns. A new player begins with it.</summary>
    public static string SideOf(int matchesPlayed) => matchesPlayed % 2 == 0 ? Home : Away;

    /// <param name="side">The athlete's.</param>
    /// <param name="position">The athlete's in the line-up.</param>
    /// <param name="beginner">The side that has the ball.</param>
    public Place PlaceOf(string side, LineUpPosition position, string beginner)
    {
        var role = BoardMaker.RoleName(position.Role);
        return beginner == Home
            ? _places[(side, role, position.Index)]
            : Mirror(_places[(side == Home ? Away : Home, role, position.Index)]);
    }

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

    private static Place Mirror(Place place)
    {
        const int HalfTurn = 180;

        var (width, height) = BoardSize.Usual;
        return place with
        {
            Side = place.Side == Home ? Away : Home,
            At = new Tile(width - 1 - place.At.X, height - 1 - place.At.Y),
            LookAt = (place.LookAt + HalfTurn) % (2 * HalfTurn),
        };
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
