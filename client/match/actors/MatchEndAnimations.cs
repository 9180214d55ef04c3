using Client.Core;
using Client.Features.Athletes;
using Client.Match.Bridge;

namespace Client.Match.Actors;

/// <summary>Lets one athlete after the other show how it takes the result.</summary>
internal sealed class MatchEndAnimations(
    MatchActorsData data, AthleteActions actions, Broadcaster broadcaster, IMatchModule match, IAthletesProviderModule athletes, TimeProvider time)
{
    public async Task Play(CancellationToken cancellation)
    {
        // By index: athletes may still come in meanwhile.
        for (var i = 0; i < actions.Athletes.Count; i++)
        {
            if (match.GetAthleteData(actions.Athletes[i]) is { } athlete && GetClip(athlete.Side) is { } clip)
            {
                broadcaster.Broadcast(new PlayEndMatchAnimationEvent(athlete.ID, clip));
            }

            await Task.Delay(TimeSpan.FromSeconds(data.DelayBetweenActorsOnMatchEnd), time, cancellation);
        }
    }

    private string? GetClip(TeamSide side)
    {
        var result = match.MatchResult;
        var hasWon = result == (side == TeamSide.Home ? MatchResult.HomeWin : MatchResult.AwayWin);

        // The winners' animations are stored under the home side's win, whoever has won.
        var entry = result == MatchResult.Tie ? MatchResult.Tie : hasWon ? MatchResult.HomeWin : MatchResult.AwayWin;
        return athletes.MatchResultData(entry)?.Animations.GetRandomItem();
    }
}
