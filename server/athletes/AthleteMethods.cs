using Server.Players;
using Server.Rpc;
using Server.Tables;

namespace Server.Athletes;

/// <summary>Owned athletes and everything that makes them better.</summary>
public sealed class AthleteMethods(GameTables tables, Catalogue catalogue, SkillOffers skills)
{
    public const string Upgrade = "upgrade-athlete";

    public Answer GetCatalogue(PlayerCall call) => new() { ["athletesCatalog"] = catalogue.Athletes };

    public Answer GetSkills(PlayerCall call) => new() { ["catalog"] = catalogue.Skills };

    public Answer GetOwned(PlayerCall call) => new() { ["athletes"] = OwnedBy(call.Player, tables) };

    public Answer UpgradeAthlete(PlayerCall call)
    {
        var subject = Signature.Read(call.Parameters.Text("sig"), Upgrade, 2) ?? throw RpcException.OutdatedSignature();
        var athlete = call.Player.Athlete(subject[0]);
        var levels = tables.Economy.AthleteLevels;
        if (subject[1] != $"{athlete.Level}" || athlete.Level >= levels.Max)
        {
            throw RpcException.OutdatedSignature();
        }

        call.Player.Wallet.PayStars(levels.Stars[athlete.Level - 1]);
        athlete.Level++;
        var answer = GetOwned(call);
        answer["playerInventory"] = call.Player.Wallet.ToInventory();
        return answer;
    }

    /// <summary>Learns a skill or makes it better: both take its cards.</summary>
    public Answer ImproveSkill(PlayerCall call)
    {
        var signature = call.Parameters.Text("sig");
        var subject = Signature.Read(signature, SkillOffers.Learn, 3)
            ?? Signature.Read(signature, SkillOffers.Upgrade, 3)
            ?? throw RpcException.OutdatedSignature();
        var athlete = call.Player.Athlete(subject[0]);
        var offer = skills.Of(call.Player, athlete).FirstOrDefault(offer => offer.Skill.Id == subject[1]);
        if (offer is not { IsAvailable: true } || subject[2] != $"{offer.Level}")
        {
            throw RpcException.OutdatedSignature();
        }

        call.Player.Shards[offer.Skill.Id] -= offer.Target;
        athlete.Skills[offer.Skill.Id] = offer.Level + 1;
        return GetOwned(call);
    }

    public static object OwnedBy(Player player, GameTables tables) => new
    {
        newcomersLevel = player.NewcomersLevel(),
        athletes = player.Athletes.Select(owned => new
        {
            id = owned.Id,
            isInLineup = player.LineUp.Contains(owned.Id),
            templateId = owned.TemplateId,
            skinId = owned.SkinId,
            name = tables.Athletes[owned.TemplateId].Name,
            type = 0,
            role = (int)tables.Athletes[owned.TemplateId].Role,
            level = owned.Level,
            trainables = AthleteGrowth.Shown(tables, owned.TemplateId, owned.Level),
            maxTrainables = AthleteGrowth.Shown(tables, owned.TemplateId, tables.Economy.AthleteLevels.Max),
            skills = owned.Skills.Select(skill => new { id = skill.Key, level = skill.Value }),
            createdAt = owned.CreatedAt,
        }),
    };
}
