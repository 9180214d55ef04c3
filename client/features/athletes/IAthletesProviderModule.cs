using Client.Match.Bridge;

namespace Client.Features.Athletes;

/// <summary>Knows all athletes of the game and those of the player, and asks the server to change them.</summary>
public interface IAthletesProviderModule
{
    AthletesCatalogData AthletesCatalogData { get; }

    /// <summary>What athletes show and what is heard after that result.</summary>
    MatchResultData MatchResultData(MatchResult result);

    Task UpdateAthletesCatalog();

    Task UpdateOwnedAthletes();

    /// <summary>By the athlete's own id. The template's id finds a stand-in for an athlete that the player does not own.</summary>
    AthleteMetaData? GetAthleteData(string athletePid);

    AthleteMetaData? GetAthleteDataByTemplateId(string athleteTemplateId);

    List<AthleteMetaData> GetOwnedAthletes();

    AthleteMetaData? GetStrongestOwnedAthlete();

    /// <returns>Whether the server did it; so with the other changes.</returns>
    Task<bool> FuseSkill(string athleteId, string signature);

    /// <summary>For callers who know only the signature that the server offers, and not the athlete.</summary>
    Task<bool> QuickFuseSkill(string signature);

    Task<bool> UpgradeSkill(string athleteId, string signature);

    Task<bool> UpgradeAthlete(string athleteId, string signature);

    /// <summary>The name of a clip with which an athlete shortens a long rest.</summary>
    string? GetIdleBreakClip(string templateId, bool hasBall, Random chance);
}
