using Client.Features.Missions.Leagues;
using Client.Features.Skills;
using Scene;
using Scene.Views;

namespace Client.Features.Rewards;

/// <summary>How a prize looks and what it is called, on whatever screen it stands.</summary>
/// <param name="Order">Where there is room for one of several, it is the one with the lowest number; in a line it comes first.</param>
/// <param name="Picture">Its icon.</param>
/// <param name="Color">The icon's.</param>
/// <param name="Name">What it is called.</param>
/// <param name="Amount">How many there are, of what is counted.</param>
public sealed record PrizeLook(int Order, string Picture, Color Color, string Name, float? Amount = null)
{
    private static readonly (CurrencyType Type, string Picture, string Color, string Name)[] Currencies =
    [
        (CurrencyType.Gem, "gem", "pink", "gems"),
        (CurrencyType.Blaze, "blaze", "ember", "tokens"),
        (CurrencyType.Energy, "energy", "mint", "energy"),
        (CurrencyType.AthleteXP, "star", "gold", "stars"),
    ];

    /// <summary>What stands beside the picture. Halves go to the even number.</summary>
    public string Text => Amount is { } amount ? $"{MathF.Round(amount):N0}" : Name;

    /// <summary>As an offer has it, which holds so many times as much as usual.</summary>
    public PrizeLook Times(decimal multiplier) => this with { Amount = Amount is { } amount ? (int)((decimal)amount * multiplier) : null };

    /// <param name="prize">One piece. Of several currencies it is the one after which the pack is called.</param>
    public static PrizeLook Of(PackedReward prize) => prize.Type switch
    {
        RewardType.Athlete => new(0, "ballers", Theme.Shared.Color("gold"), "New baller"),
        RewardType.AthleteSkin => new(1, "user", Theme.Shared.Color("gold"), "New skin"),
        RewardType.Feature when prize.Feature == "quest" => new(2, "quests", Theme.Shared.Color("gold"), "Quests"),
        RewardType.Feature when prize.Feature == "tournaments" => new(2, "tournament", Theme.Shared.Color("gold"), "Cups"),
        RewardType.Feature => new(2, "gift", Theme.Shared.Color("gold"), "New room"),
        RewardType.League => new(2, LeagueIcons.Of(prize.GetLeague()), Theme.Shared.Color("gold"), "New league"),
        RewardType.SeasonPassToken => new(2, "season", Theme.Shared.Color("gold"), "Super pass"),
        RewardType.SkillsPacks => new(3, "pack", ColorOf(prize), $"{prize.GetPackRarity()} pack"),
        RewardType.LootBox => new(3, "gift", ColorOf(prize), $"{prize.GetPackRarity()} box"),
        RewardType.Currency => OfCurrency(prize),
        RewardType.Arena => new(8, "whistle", Theme.Shared.Color("gold"), NameOfArena(prize.ArenaId)),
        _ => new(9, "gift", Theme.Shared.Color("gold"), "Gift"),
    };

    private static string NameOfArena(string? id) => id switch
    {
        "actionAlley" => "Action Alley",
        "strikerPark" => "Striker Park",
        "subStation" => "Old Substation",
        "dizuField" => "Midnight Field",
        _ => "New ground",
    };

    private static Color ColorOf(PackedReward pack) => pack.GetPackRarity().Paints()[0];

    private static PrizeLook OfCurrency(PackedReward heap)
    {
        var named = heap.GetCurrencyType();
        var place = Array.FindIndex(
            Currencies, known => named == CurrencyType.Error ? heap.GetCurrency(known.Type) is not null : known.Type == named);
        var (type, picture, color, name) = Currencies[Math.Max(place, 0)];
        return new(4 + place, picture, Theme.Shared.Color(color), name, heap.GetCurrency(type)?.Amount ?? 0f);
    }
}
