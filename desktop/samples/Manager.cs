using Server.Athletes;
using Server.Players;
using Server.Rpc;
using Server.Tables;

namespace Sixaside.Samples;

/// <summary>
/// Decides what a sample player does with what they have: buys athletes, fields the best, and trains those who will be the best one day.
/// </summary>
public sealed class Manager(GameTables tables)
{
    private readonly SkillOffers _skills = new(tables);

    /// <summary>The next call that makes the team better, with its signature.</summary>
    public (string Method, string Signature)? Next(Player player) => Purchase(player) ?? Training(player) ?? Assignment(player);

    private (string Method, string Signature)? Purchase(Player player)
    {
        var (rank, gems) = (player.Standing.Rank, player.Wallet.Gems);
        var athletes = tables.Athletes.Athletes.Where(athlete => athlete.UnlockAtRank <= rank && !player.Owns(athlete.Id)).ToList();
        if (athletes.Where(athlete => athlete.Gems <= gems).MaxBy(athlete => athlete.Gems) is { } best)
        {
            return ("makeInGamePurchase", Signature.Of("buy-athlete", best.Id));
        }

        // With no athlete left to save for, gems go into skins.
        var skins = player.Athletes.SelectMany(owned => tables.Athletes[owned.TemplateId].Skins)
            .Where(skin => skin.UnlockAtRank <= rank && skin.Gems <= gems && !player.Skins.Contains(skin.Id));
        return athletes.Count == 0 && skins.FirstOrDefault() is { } skin
            ? ("makeInGamePurchase", Signature.Of("buy-skin", skin.Id))
            : null;
    }

    private (string Method, string Signature)? Training(Player player)
    {
        var prices = tables.Economy.AthleteLevels;
        var team = LineUpPosition.All.GroupBy(position => position.Role).SelectMany(places => player.Athletes
            .Where(owned => tables.Athletes[owned.TemplateId].Role == places.Key)
            .OrderByDescending(owned => tables.Athletes[owned.TemplateId].Rarity).ThenByDescending(owned => owned.Level)
            .Take(places.Count())).ToList();
        var trained = team.TrueForAll(owned => owned.Level == prices.Max) ? player.Athletes : team;
        foreach (var owned in trained.OrderBy(owned => owned.Level))
        {
            if (_skills.Of(player, owned).FirstOrDefault(offer => offer.IsAvailable) is { } offer)
            {
                var action = offer.IsEquipped ? SkillOffers.Upgrade : SkillOffers.Learn;
                return ("upgradeAthleteSkill", Signature.Of(action, owned.Id, offer.Skill.Id, offer.Level));
            }
        }

        var last = trained.MinBy(owned => owned.Level)!;
        return last.Level < prices.Max && prices.Stars[last.Level - 1] <= player.Wallet.Stars
            ? ("upgradeAthlete", Signature.Of(AthleteMethods.Upgrade, last.Id, last.Level))
            : null;
    }

    private (string Method, string Signature)? Assignment(Player player)
    {
        for (var place = 0; place < player.LineUp.Count; place++)
        {
            var role = LineUpPosition.All[place].Role;
            var best = player.Athletes.Where(owned => tables.Athletes[owned.TemplateId].Role == role && !player.LineUp.Contains(owned.Id))
                .MaxBy(Values);
            if (best is not null && Values(best) > Values(player.Athlete(player.LineUp[place])))
            {
                return ("assignToLineup", Signature.Of("assign", place, best.Id));
            }
        }

        return null;

        double Values(OwnedAthlete owned) => AthleteGrowth.Attributes(tables, owned).Average;
    }
}
