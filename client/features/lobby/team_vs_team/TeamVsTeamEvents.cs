using Client.Match.Teams;
using Engine.Board;

namespace Client.Features.Lobby.TeamVsTeam;

public sealed record ShowMatchMakingScreenEvent(bool WithSounds);

public sealed record ShowOpponentFoundEvent(
    string HomeTeamName,
    string AwayTeamName,
    string AwayTeamSprite,
    TeamColorData AwayColorData,
    TaskCompletionSource ShowOpponentFoundCompletionSource,
    bool WithSounds);

public sealed record ShowTeamVsTeamScreenEvent(
    string HomeAthleteTemplateId,
    string AwayAthleteTemplateId,
    TeamColorData HomeColorData,
    TeamColorData AwayColorData,
    Action? ActionToDoAtTransition,
    TaskCompletionSource ShowTvTScreenCompletionSource)
{
    public VersusCardData? HomeCard { get; init; }

    public VersusCardData? AwayCard { get; init; }
}

/// <summary>Takes the screen away, whatever it shows.</summary>
public sealed record TeamVsTeamScreenCloseEvent(bool IsImmediate);

/// <summary>From now on the screen may make way for the match.</summary>
public sealed record AllowHideTVTEvent;

/// <param name="Athlete">Who stands for the team.</param>
/// <param name="Name">What the athlete is called.</param>
/// <param name="TeamPower">How strong all of them are together.</param>
public sealed record VersusCardData(AthleteData Athlete, string Name, int TeamPower);
