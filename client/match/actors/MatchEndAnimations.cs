using Client.Core;
using Client.Features.Athletes;
using Client.Match.Bridge;

namespace Client.Match.Actors;

/// <summary>Lets one athlete after the other show how it takes the result.</summary>
internal sealed class MatchEndAnimations(BaseClient client, AthleteActions actions, Broadcaster broadcaster) : ClientPart(client)
{
    private readonly MatchActorsData _moduleData = client.GetRecord<MatchActorsData>();
    [Neighbour] private readonly IMatchModule _matchModule = null!;
    [Neighbour] private readonly IAthletesProviderModule _athletesProvider = null!;

    public async Task PlayEndMatchAnimations(CancellationToken cancellation)
    {
        // By index: athletes may still come in meanwhile.
        for (var i = 0; i < actions.Athletes.Count; i++)
        {
            if (_matchModule.GetAthleteData(actions.Athletes[i]) is { } athlete && GetClip(athlete.Side) is { } clip)
            {
                broadcaster.Broadcast(new PlayEndMatchAnimationEvent(athlete.ID, clip));
            }

            await Task.Delay(TimeSpan.FromSeconds(_moduleData.DelayBetweenActorsOnMatchEnd), _client.Time, cancellation);
        }
    }

    private string? GetClip(TeamSide side)
    {
        var result = _matchModule.MatchResult;
        var hasWon = result == (side == TeamSide.Home ? MatchResult.HomeWin : MatchResult.AwayWin);

        // The winners' animations are stored under the home side's win, also for a win of the others.
        var entry = result == MatchResult.Tie ? MatchResult.Tie : hasWon ? MatchResult.HomeWin : MatchResult.AwayWin;
        return _athletesProvider.MatchResultData(entry)?.Animations.GetRandomItem();
    }
}
