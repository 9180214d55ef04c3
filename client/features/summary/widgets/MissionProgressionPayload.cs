using Client.Features.Missions;
using Client.Features.Rewards;

namespace Client.Features.Summary.Widgets;

/// <summary>How a match has moved a mission.</summary>
/// <param name="Current">The mission that is under way.</param>
/// <param name="Next">What follows, when that one is done.</param>
/// <param name="IsUnlockedNow">The match has opened missions of this kind to the player.</param>
/// <param name="UnlockAtRank">From this rank on there are any.</param>
public record MissionProgressionPayload(
    OverviewData? Current, OverviewData? Next, bool IsUnlockedNow = false, int UnlockAtRank = 0);

public sealed record OverviewData(MissionPayloadData Mission);

/// <param name="Id">Its name for the server.</param>
/// <param name="Type">"daily" or "quest".</param>
/// <param name="Progress">How far it is.</param>
/// <param name="Packs">What it pays.</param>
/// <param name="Chapter">The part of the round to which it belongs.</param>
/// <param name="Saga">That round.</param>
/// <param name="CompleteUntil">Its own end.</param>
public sealed record MissionPayloadData(
    string Id, string Type, ProgressData Progress, List<PackedReward>? Packs, MissionChapter? Chapter, SagaData? Saga, DateTime? CompleteUntil);

public sealed record SagaData(DateTime EndsAt);

/// <param name="Type">What counts.</param>
/// <param name="From">So much was done before.</param>
/// <param name="To">So much is done now.</param>
/// <param name="Target">So much is to be done.</param>
public sealed record ProgressData(string Type, int From, int To, int Target)
{
    public int Gained => To - From;

    public bool UsesSlider => MissionProgress.IsLarge(Target);
}
