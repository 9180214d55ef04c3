using Client.Features.Rewards;
using Client.Server;
using Newtonsoft.Json;

namespace Client.Features.Summary.Widgets;

public enum TournamentWidgetState
{
    Locked = 0,

    /// <summary>On the way in.</summary>
    NotEligible = 1,
    JustQualified = 2,
    InTournament = 3,

    /// <summary>Nothing is new, but a prize of the last cup waits.</summary>
    OldClaim = 4,
}

/// <summary>What a match has done for the player's place in the cup.</summary>
public sealed record TournamentProgression(
    TournamentProgressionPayload? Payload, LockedData? Locked, [property: JsonProperty("claim")] TournamentClaimData? Claims);

/// <param name="Events">In the order in which they happened, if any has.</param>
/// <param name="Tournament">The cup itself.</param>
/// <param name="IsUnlockedNow">The match has opened cups to the player.</param>
public sealed record TournamentProgressionPayload(List<TournamentEvent>? Events, TournamentInformation? Tournament, bool IsUnlockedNow);

public sealed record TournamentInformation(string EndsAt);

/// <param name="Type">What has happened.</param>
/// <param name="EligibilityThreshold">So many points lead into the cup.</param>
/// <param name="RewardsThreshold">So many places win something.</param>
/// <param name="Place">In the table.</param>
/// <param name="Points">For the table, or on the way in.</param>
/// <param name="Prizes">What the place wins.</param>
public sealed record TournamentEvent(
    string Type, [property: JsonProperty("threshold")] int EligibilityThreshold, int RewardsThreshold, Place? Place, Points? Points,
    [property: JsonProperty("packs")] List<PackedReward>? Prizes);

public sealed record Place(int? Current, int? Previous);

public sealed record Points(int? Current, int? Previous);

public sealed record TournamentClaimData(List<Claim> Claims);

/// <param name="Place">The one that has won it.</param>
/// <param name="Cta">What can be done with it.</param>
public sealed record Claim(int Place, List<CallToAction> Cta);
