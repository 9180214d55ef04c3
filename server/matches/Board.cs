using System.Text.Json.Serialization;
using Server.Tables;

namespace Server.Matches;

/// <summary>A match as the engine takes it over. Its names on the wire are the engine's.</summary>
public sealed record Board(
    [property: JsonPropertyName("id")] string Id,
    [property: JsonPropertyName("matchCount")] int MatchCount,
    [property: JsonPropertyName("field")] string Field,
    [property: JsonPropertyName("rng")] BoardRandom Random,
    [property: JsonPropertyName("ball")] BoardBall Ball,
    [property: JsonPropertyName("athletes")] IReadOnlyList<BoardAthlete> Athletes,
    [property: JsonPropertyName("toss-tickets")] IReadOnlyList<TossTicket> TossTickets)
{
    private const int Seconds = 90;

    [JsonPropertyName("size")]
    public BoardSize Size { get; init; } = BoardSize.Usual;

    [JsonPropertyName("state")]
    public string State { get; init; } = "KickOff";

    [JsonPropertyName("time")]
    public BoardTime Time { get; init; } = new(Seconds, Seconds);

    [JsonPropertyName("score")]
    public BoardScore Score { get; init; } = new(0, 0);
}

public sealed record BoardSize([property: JsonPropertyName("width")] int Width, [property: JsonPropertyName("height")] int Height)
{
    public static BoardSize Usual { get; } = new(56, 27);
}

public sealed record BoardTime(
    [property: JsonPropertyName("duration")] int Duration,
    [property: JsonPropertyName("seconds-left")] int SecondsLeft);

public sealed record BoardScore([property: JsonPropertyName("home")] int Home, [property: JsonPropertyName("away")] int Away);

/// <param name="Index">Draws already taken.</param>
public sealed record BoardRandom([property: JsonPropertyName("seed")] int Seed, [property: JsonPropertyName("index")] int Index = 0);

public sealed record Tile(int X, int Y);

public sealed record BoardBall(
    [property: JsonPropertyName("cords")] Tile At,
    [property: JsonPropertyName("possession")] string Possession,
    [property: JsonPropertyName("holderId")] string HolderId);

/// <param name="LookAt">Degrees: 0 up, 90 right.</param>
public sealed record BoardAthlete(
    [property: JsonPropertyName("id")] string Id,
    [property: JsonPropertyName("templateId")] string TemplateId,
    [property: JsonPropertyName("skinID")] string SkinId,
    [property: JsonPropertyName("side")] string Side,
    [property: JsonPropertyName("role")] string Role,
    [property: JsonPropertyName("roleIndex")] int RoleIndex,
    [property: JsonPropertyName("level")] int Level,
    [property: JsonPropertyName("cords")] Tile At,
    [property: JsonPropertyName("lookAt")] int LookAt,
    [property: JsonPropertyName("skills")] IReadOnlyList<BoardSkill> Skills,
    [property: JsonPropertyName("trainables")] BoardTrainables Trainables)
{
    [JsonPropertyName("buffs")]
    public IReadOnlyList<object> Buffs { get; } = [];

    [JsonPropertyName("action-cooldowns")]
    public IReadOnlyDictionary<string, object> ActionCooldowns { get; } = new Dictionary<string, object>();

    [JsonPropertyName("stamina")]
    public BoardStamina Stamina { get; } = new(1);
}

public sealed record BoardSkill([property: JsonPropertyName("id")] string Id, [property: JsonPropertyName("level")] int Level);

public sealed record BoardStamina([property: JsonPropertyName("sprint")] double Sprint);

public sealed record BoardTrainables(
    [property: JsonPropertyName("accuracy")] int Accuracy,
    [property: JsonPropertyName("power")] int Power,
    [property: JsonPropertyName("technique")] int Technique,
    [property: JsonPropertyName("vision")] int Vision,
    [property: JsonPropertyName("tactics")] int Tactics,
    [property: JsonPropertyName("strength")] int Strength,
    [property: JsonPropertyName("instincts")] int Instincts,
    [property: JsonPropertyName("agility")] int Agility,
    [property: JsonPropertyName("aggression")] int Aggression,
    [property: JsonPropertyName("acceleration")] int Acceleration)
{
    public static BoardTrainables Of(Attributes a) => new(
        Whole(a.Accuracy), Whole(a.Power), Whole(a.Technique), Whole(a.Vision), Whole(a.Tactics),
        Whole(a.Strength), Whole(a.Instincts), Whole(a.Agility), Whole(a.Aggression), Whole(a.Acceleration));

    // At least 1: an attribute of 0 can make a score of 0, and that fails the engine's whole action.
    private static int Whole(double value) => Math.Max(1, (int)Math.Round(value));
}

/// <summary>Decides coming dice of one action of one side.</summary>
public sealed record TossTicket(
    [property: JsonPropertyName("side")] string Side,
    [property: JsonPropertyName("actionId")] string ActionId,
    [property: JsonPropertyName("count")] int Count,
    [property: JsonPropertyName("state")] string State,
    [property: JsonPropertyName("outcomes")] IReadOnlyList<string> Outcomes);
