using Client.Features.Athletes;
using Scene;
using Scene.Views;

namespace Client.Features.Skills;

/// <summary>How rare things are told apart. Core skills, which all athletes have, look like the most common.</summary>
public static class SkillRarityExtensions
{
    /// <summary>Light, plain and deep.</summary>
    public static Color[] Paints(this SkillRarity rarity)
    {
        var name = (rarity == SkillRarity.Core ? SkillRarity.Rare : rarity).ToString().ToLowerInvariant();
        return [Theme.Shared.Color($"{name}-light"), Theme.Shared.Color(name), Theme.Shared.Color($"{name}-deep")];
    }

    /// <summary>So many marks, or notes, tell it without a colour.</summary>
    public static int Marks(this SkillRarity rarity) => rarity == SkillRarity.Core ? 1 : (int)rarity + 1;

    /// <summary>Athletes count theirs from 1; one without any looks like the most common.</summary>
    public static SkillRarity ToSkillRarity(this AthleteRarity rarity) => (SkillRarity)Math.Max((int)rarity - 1, 0);
}
