using Server.Rewards;
using Server.Rpc;
using Server.Tables;

namespace Server.Athletes;

/// <summary>The records that are the same for all players, written once.</summary>
public sealed class Catalogue
{
    public Catalogue(GameTables tables)
    {
        var athletesCatalog = tables.Athletes.Athletes.ToDictionary(athlete => athlete.Id, athlete => AthleteRecord(tables, athlete));
        var skills = tables.Skills.Skills.Select(skill => SkillRecord(tables, skill));
        Athletes = new ReadyJson(Answer.ToJson(new { athletesCatalog }));
        Skills = new ReadyJson(Answer.ToJson(new { skills, widgets = Array.Empty<object>() }));
    }

    public ReadyJson Athletes { get; }

    public ReadyJson Skills { get; }

    private static object AthleteRecord(GameTables tables, Athlete athlete) => new
    {
        templateId = athlete.Id,
        skinId = "",
        asset = athlete.Name,
        role = (int)athlete.Role,
        roleCurve = new
        {
            accuracy = athlete.Attributes.Accuracy,
            power = athlete.Attributes.Power,
            control = athlete.Attributes.Technique,
            vision = athlete.Attributes.Vision,
            tactics = athlete.Attributes.Tactics,
            strength = athlete.Attributes.Strength,
            instincts = athlete.Attributes.Instincts,
            agility = athlete.Attributes.Agility,
        },
        usdValue = athlete.Gems / 100,
        rarity = (int)athlete.Rarity,
        unlockAtRank = athlete.UnlockAtRank,
        skills = athlete.Skills,
        skillsOnCreate = athlete.Skills.Take(1),
        skins = athlete.Skins.Select(skin => new
        {
            id = skin.Id,
            name = skin.Name,
            rarity = (int)skin.Rarity,
            usdValue = skin.Gems / 100,
            unlockAtRank = skin.UnlockAtRank,
        }),
        level = new { min = 1, max = tables.Economy.AthleteLevels.Max },
    };

    private static object SkillRecord(GameTables tables, Skill skill) => new
    {
        id = skill.Id,
        asset = skill.Id,
        rarity = RewardPacks.Name(skill.Rarity),
        category = skill.Category.ToString().ToLowerInvariant(),
        isPassive = skill.IsPassive,
        usdValue = 0,
        unlockAtLeague = "",
        levels = Enumerable.Range(1, skill.MaxLevel).ToDictionary(level => level, level => new
        {
            level,
            cooldown = skill.Cooldowns[level - 1],
            duration = skill.Durations?[level - 1] ?? 0,
            factor = skill.Factors[level - 1],
            range = skill.Ranges[level - 1],
            buffs = ShownBuffs(skill).Select(buff => new
            {
                factor = buff.Factors[level - 1],
                duration = buff.Duration,
                range = skill.Ranges[level - 1],
            }),

            // How far it reaches once it is better.
            boosted = level == skill.MaxLevel || skill.Ranges[level] == skill.Ranges[level - 1]
                ? null
                : new { factor = skill.Factors[level], range = skill.Ranges[level] },
            upgradeCost = new
            {
                shards = new
                {
                    amount = level == 1 ? tables.Economy.SkillLevels.EquipShards : tables.Economy.SkillLevels.Shards[level - 2],
                },
            },
        }),
    };

    /// <summary>
    /// A skill without buffs makes its own action stronger, and is shown with that; a run is shown with its part of ten seconds.
    /// </summary>
    private static IReadOnlyList<SkillBuff> ShownBuffs(Skill skill) =>
        skill.Buffs ?? [new SkillBuff(skill.ExecuteType, [], skill.Durations?.Select(seconds => seconds / 10).ToArray() ?? skill.Factors, Duration: 0)];
}
