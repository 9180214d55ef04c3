using Client.Match.Teams;

namespace Client.Features.Lobby.TeamVsTeam;

public sealed record ShowMatchMakingScreenEvent(bool WithSounds);

public sealed record ShowOpponentFoundEvent(
    string HomeTeamName,
    string AwayTeamName,
    string AwayTeamSprite,
    TeamColorData AwayColorData,
    TaskCompletionSource ShowOpponentFoundCompletionSource,
    bool WithSounds);

/// <param name="AwayAsset">How the rival is drawn: the player may own the same athlete, in a skin of their own.</param>
public sealed record ShowTeamVsTeamScreenEvent(
    string HomeAthleteTemplateId,
    string AwayAthleteTemplateId,
    string AwayAsset,
    TeamColorData HomeColorData,
    TeamColorData AwayColorData,
    Action? ActionToDoAtTransition,
    TaskCompletionSource ShowTvTScreenCompletionSource);

/// <summary>Takes the screen away, whatever it shows.</summary>
public sealed record TeamVsTeamScreenCloseEvent(bool IsImmediate);

/// <summary>From now on the screen may make way for the match.</summary>
public sealed record AllowHideTVTEvent;
