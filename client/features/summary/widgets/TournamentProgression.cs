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
public sealed record TournamentProgression(TournamentProgressionPayload? Payload, TournamentClaimData? Claim, LockedData? Locked)
{
    public TournamentWidgetState State =>
        Locked is not null ? TournamentWidgetState.Locked
        : Payload is null && Claims.Any() ? TournamentWidgetState.OldClaim
        : Main?.Type switch
        {
            "pointsGained" => TournamentWidgetState.InTournament,
            "eligibilityGained" => TournamentWidgetState.NotEligible,
            "eligibilityPassed" => TournamentWidgetState.JustQualified,
            _ => TournamentWidgetState.Locked,
        };

    /// <summary>What the card is about: the first event that says where the player stands.</summary>
    public TournamentEvent? Main =>
        Payload?.Events?.Find(e => e.Type is "pointsGained" or "eligibilityGained" or "eligibilityPassed");

    /// <summary>So many places win something; none when the server does not say.</summary>
    public int RewardsThreshold => Payload?.Events?.Find(e => e.RewardsThreshold > 0)?.RewardsThreshold ?? 0;

    /// <summary>From where the points count. Who has just come in, nobody knows from where, had half of what it takes.</summary>
    public int PreviousPoints =>
        Main?.Points?.Previous ?? (Main is { Type: "eligibilityPassed", EligibilityThreshold: var threshold } ? threshold / 2 : 0);

    public IEnumerable<PrizeClaim> Claims =>
        from claim in Claim?.Claims ?? []
        let take = claim.Cta.Find(cta => cta.Action == "claim_prizes_in_match_summary_scene")
        where take is not null
        select new PrizeClaim(take.Signiature);
}

/// <param name="Events">In the order in which they happened, if any has.</param>
/// <param name="Tournament">The cup itself.</param>
/// <param name="IsUnlockedNow">The match has opened cups to the player.</param>
/// <param name="UnlockAtRank">From this rank on there are any.</param>
public sealed record TournamentProgressionPayload(
    List<TournamentEvent>? Events, TournamentInformation? Tournament, bool IsUnlockedNow, int UnlockAtRank);

public sealed record TournamentInformation(DateTime EndsAt);

/// <param name="Type">What has happened.</param>
/// <param name="EligibilityThreshold">So many points lead into the cup.</param>
/// <param name="RewardsThreshold">So many places win something.</param>
/// <param name="Place">In the table.</param>
/// <param name="Points">For the table, or on the way in.</param>
public sealed record TournamentEvent(
    string Type, [property: JsonProperty("threshold")] int EligibilityThreshold, int RewardsThreshold, Change? Place, Change? Points);

public sealed record Change(int? Current, int? Previous)
{
    public int Gained => Current is { } now && Previous is { } before ? now - before : 0;
}

public sealed record TournamentClaimData(List<TournamentClaim> Claims);

public sealed record TournamentClaim(int Place, List<CallToAction> Cta);
