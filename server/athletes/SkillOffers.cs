using Server.Players;
using Server.Rewards;
using Server.Rpc;
using Server.Tables;

namespace Server.Athletes;

/// <summary>What a player can do about one skill of an athlete: learn it, make it better, or collect more cards.</summary>
public sealed record SkillOffer(Skill Skill, int Level, int Cards, int Target, bool IsMaxLevel)
{
    public bool IsEquipped => Level > 0;

    public bool IsAvailable => !IsMaxLevel && Cards >= Target;
}

public sealed class SkillOffers(GameTables tables)
{
    public const string Learn = "equip-skill";
    public const string Upgrade = "upgrade-skill";

    public IEnumerable<SkillOffer> Of(Player player, OwnedAthlete owned) =>
        tables.Athletes[owned.TemplateId].Skills.Select(id => Of(player, owned, tables.Skills[id]));

    public SkillOffer Of(Player player, OwnedAthlete? owned, Skill skill)
    {
        var level = owned?.Skills.GetValueOrDefault(skill.Id) ?? 0;
        var prices = tables.Economy.SkillLevels;
        var isMaxLevel = level == skill.MaxLevel;
        var target = level == 0 ? prices.EquipShards : prices.Shards[Math.Min(level, skill.MaxLevel - 1) - 1];
        return new SkillOffer(skill, level, player.Shards.GetValueOrDefault(skill.Id), target, isMaxLevel);
    }

    /// <summary>The skill as screens show it, also as long as it is not possible yet.</summary>
    public object Shown(SkillOffer offer, OwnedAthlete owned)
    {
        var shards = Shards(offer);
        return new
        {
            status = offer.IsEquipped ? "equipped" : "missing",
            skills = new
            {
                id = offer.Skill.Id,
                asset = offer.Skill.Id,
                rarity = RewardPacks.Name(offer.Skill.Rarity),
                level = Math.Max(offer.Level, 1),
                upgrade = !offer.IsEquipped ? null : new
                {
                    status = offer.IsMaxLevel ? "max-level" : offer.IsAvailable ? "upgradeable" : "in-progress",
                    shards,
                    nextLevel = offer.IsMaxLevel ? (int?)null : offer.Level + 1,
                    cost = new { athlete_xp = new { currency = "athlete_xp", amount = 0, provider = "game" } },
                    cta = Action(offer, owned),
                },
                equip = offer.IsEquipped ? null : new
                {
                    status = offer.IsAvailable ? "equippable" : "in-progress",
                    shards,
                    skill = new { id = offer.Skill.Id },
                    cta = Action(offer, owned),
                },
            },
        };
    }

    /// <summary>What makes it happen, once there are cards enough.</summary>
    public static object[] Action(SkillOffer offer, OwnedAthlete? owned) =>
        owned is null || !offer.IsAvailable
            ? []
            : Signature.Action(offer.IsEquipped ? Upgrade : Learn, owned.Id, offer.Skill.Id, offer.Level);

    private static object Shards(SkillOffer offer) =>
        new { count = offer.Cards, target = offer.Target, skill = new { id = offer.Skill.Id } };
}
