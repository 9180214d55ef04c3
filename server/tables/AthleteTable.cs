using System.Text.Json;

namespace Server.Tables;

/// <summary>Numbered as the client numbers them.</summary>
public enum Role
{
    Midfielder = 1,
    Defender = 2,
    Goalkeeper = 3,
    Striker = 4,
}

/// <summary>Numbered as the client numbers the rarity of athletes.</summary>
public enum Rarity
{
    Rare = 1,
    Super = 2,
    Epic = 3,
    Legendary = 4,
    Mythic = 5,
}

/// <summary>What the engine's formulas reckon with. 50 is an ordinary athlete on the first level.</summary>
public sealed record Attributes(
    double Accuracy,
    double Power,
    double Technique,
    double Vision,
    double Tactics,
    double Strength,
    double Instincts,
    double Agility,
    double Aggression,
    double Acceleration)
{
    public double Average =>
        (Accuracy + Power + Technique + Vision + Tactics + Strength + Instincts + Agility + Aggression + Acceleration) / 10;

    /// <summary>What an athlete is worth to a team, in points.</summary>
    public int Total => TotalOf(Average);

    public static int TotalOf(double average) => (int)Math.Round(10 * average);

    public static Attributes operator *(Attributes a, double factor) => new(
        Math.Round(a.Accuracy * factor, 1),
        Math.Round(a.Power * factor, 1),
        Math.Round(a.Technique * factor, 1),
        Math.Round(a.Vision * factor, 1),
        Math.Round(a.Tactics * factor, 1),
        Math.Round(a.Strength * factor, 1),
        Math.Round(a.Instincts * factor, 1),
        Math.Round(a.Agility * factor, 1),
        Math.Round(a.Aggression * factor, 1),
        Math.Round(a.Acceleration * factor, 1));
}

/// <param name="Tagline">What one says in it.</param>
/// <param name="Look">How the figure is drawn, which is the client's business.</param>
public sealed record Skin(string Id, string Name, Rarity Rarity, int Gems, int UnlockAtRank, string Tagline, JsonElement Look);

/// <param name="UnlockAtRank">From this rank on the athlete can be had. 0: from the start.</param>
/// <param name="Gems">The price.</param>
/// <param name="Skills">What the athlete can learn; the first one is known from the start.</param>
/// <param name="Look">How the figure is drawn, which is the client's business.</param>
public sealed record Athlete(
    string Id,
    string Name,
    Role Role,
    Rarity Rarity,
    int UnlockAtRank,
    int Gems,
    string Tagline,
    Attributes Attributes,
    IReadOnlyList<string> Skills,
    JsonElement Look,
    IReadOnlyList<Skin> Skins);

/// <param name="Starters">The six athletes of a new player, in the order of the line-up.</param>
public sealed record AthleteTable(IReadOnlyList<string> Starters, IReadOnlyList<Athlete> Athletes)
{
    private readonly Dictionary<string, Athlete> _byId = Athletes.ToDictionary(athlete => athlete.Id);

    public Athlete this[string id] => _byId[id];

    public Athlete? Find(string id) => _byId.GetValueOrDefault(id);

    public Skin? FindSkin(string id) => Athletes.SelectMany(athlete => athlete.Skins).FirstOrDefault(skin => skin.Id == id);
}
