using System.Text.Json.Serialization;
using Server.Rewards;
using Server.Tournaments;

namespace Server.Players;

/// <summary>What a match has changed. The summary is made from it, however often the client asks.</summary>
public sealed record FinishedMatch(
    string Id,
    string BetId,
    int HomeGoals,
    int AwayGoals,
    Standing Before,
    Standing After,
    IReadOnlyList<MissionStep> Missions,
    TournamentStep? Tournament,
    IReadOnlyList<RewardPack> RankUpPacks,
    IReadOnlyList<UnlockEvent> Unlocks)
{
    [JsonIgnore]
    public bool IsRankUp => After.Rank > Before.Rank;
}

/// <summary>How a match moved a track on: from the mission that was in progress at its start.</summary>
public sealed record MissionStep(string Track, int Round, int Mission, int From, int To);
