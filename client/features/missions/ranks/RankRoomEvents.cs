using Client.Features.Missions.Leagues;

namespace Client.Features.Missions.Ranks;

public sealed record RankRoomVisibilityEvent(bool IsVisible);

/// <summary>Whether the road shows what the ranks ahead bring.</summary>
public sealed record RankRoomRewardVisibilityEvent(bool IsVisible);

public sealed record CloseRankRoomEvent;

/// <summary>Whether another league lies before this one.</summary>
public sealed record SetRankPlaceholderVisibilityEvent(bool IsVisible);

/// <summary>The league of the road, and the one that the player has just reached, if any.</summary>
/// <param name="CurrentLeagueIndex">Its number, from 0.</param>
/// <param name="CurrentLeagueName">What it is called.</param>
/// <param name="NextLeagueIndex">The new one's number.</param>
/// <param name="NextLeagueName">None when there is no new one.</param>
/// <param name="CurrentPaytable">What matches bring in the player's league.</param>
public sealed record UpdateRankAndLeagueDataEvent(
    int CurrentLeagueIndex,
    string CurrentLeagueName,
    int NextLeagueIndex,
    string? NextLeagueName,
    LeaguesPaytable CurrentPaytable);

/// <param name="PayTable">Points for every match.</param>
public sealed record UpdatePayTableEvent(DefaultPayTable PayTable);

public sealed record CenterScrollOnChildIndex(int Index);

/// <summary>The part at this place leaves the road.</summary>
public sealed record DetachWidgetByIndexEvent(int Index);

/// <summary>The road runs past all that a new league will bring.</summary>
/// <param name="Index">The last part of the road that is still ahead.</param>
/// <param name="Duration">How long the way there takes, in seconds.</param>
/// <param name="CompletionSource">Completed when it is there.</param>
public sealed record ShowRankMilestonesAnimationEvent(int Index, float Duration, TaskCompletionSource CompletionSource);

/// <summary>The player has risen: the new league is stamped beside the old one.</summary>
public sealed record AnimateRankTopBarEvent;
