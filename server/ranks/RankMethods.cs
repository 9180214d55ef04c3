using Server.Players;
using Server.Rewards;
using Server.Rpc;
using Server.Tables;

namespace Server.Ranks;

/// <summary>The rank status and the room that shows the way up.</summary>
public sealed class RankMethods(GameTables tables)
{
    public Answer Status(PlayerCall call) => new() { ["rankStatus"] = StatusOf(call.Player) };

    /// <summary>The names of the leagues are the client's own: lists grow with every answer that holds them.</summary>
    public object StatusOf(Player player, bool isLeagueUp = false)
    {
        var (ranks, standing) = (tables.Ranks, player.Standing);
        return new
        {
            rank = standing.Rank,
            league = ranks[standing.Rank].League,
            points = standing.Points,
            pointsToSaveRank = ranks.PointsToSave(standing.Rank),
            pointsToRankUp = ranks[standing.Rank].Points,
            isSecuredRank = standing.IsSecured(ranks),
            isLeagueUp,
            startedAt = standing.SeasonStartedAt,
            endsAt = standing.SeasonEndsAt,
            secondsPerRankDuration = 0.25,
        };
    }

    public Answer Scene(PlayerCall call) => new() { ["ranks"] = Room(call.Player), ["rankStatus"] = StatusOf(call.Player) };

    /// <summary>The row of the player's league.</summary>
    /// <param name="player">Whose.</param>
    /// <param name="before">The league that they have just left, if any. The client celebrates it.</param>
    public object Room(Player player, int? before = null)
    {
        var (ranks, standing) = (tables.Ranks, player.Standing);
        var league = ranks[standing.Rank].League;
        List<object> widgets = [];
        if (league > 0)
        {
            widgets.Add(League("prev_league_milestone", league - 1));
        }

        var ranksOfLeague = Enumerable.Range(1, ranks.Ranks.Count).Where(rank => ranks[rank].League == league).ToList();
        foreach (var rank in ranksOfLeague)
        {
            var status = rank == standing.Rank ? "in-progress" : rank < standing.Rank ? "completed" : "locked";
            widgets.Add(Milestone(rank, standing, status, rank > standing.Rank ? BroughtBy(rank, player) : []));
        }

        if (league < ranks.LastLeague)
        {
            widgets.Add(League("next_league_milestone", league + 1));
        }

        var paytable = ranks.Paytable;
        return new
        {
            widgets,
            components = new
            {
                rankBar = new
                {
                    asset = "rank_top_bar",
                    type = "rankBar",
                    league = new { league, rank = standing.Rank },

                    // Leagues count from 0, but not this one.
                    previousLeague = before is { } left ? new { league = left + 1, rank = standing.Rank } : null,
                },
                paytables = new
                {
                    asset = "rank_paytable",
                    type = "paytables",
                    paytables = new
                    {
                        classic = new
                        {
                            mode = "classic",
                            reward = "points",
                            participation = paytable.Participation,
                            tie = paytable.Tie,
                            goal = paytable.Goal,
                            win = paytable.Win,
                        },
                    },
                },
            },
        };
    }

    private static object League(string type, int league) => new { id = $"{type}:{league}", asset = type, payload = new { type, league } };

    /// <summary>What a rank brings: its reward, and the features that it opens.</summary>
    private IEnumerable<RewardPack> BroughtBy(int rank, Player player) => RewardPacks.Features(tables, rank)
        .Concat(RewardPacks.Preview(tables, Granter.Exchange(tables, player, tables.Ranks[rank - 1].Reward)));

    private object Milestone(int rank, Standing standing, string status, IEnumerable<RewardPack> packs)
    {
        var isCurrent = status == "in-progress";

        // Behind the last rank is no other to be reached in time.
        var isTimed = isCurrent && (rank < tables.Ranks.Ranks.Count || !standing.IsSecured(tables.Ranks));
        return new
        {
            id = $"rank:{rank}",
            asset = "rank_milestone",
            payload = new
            {
                type = "rank_milestone",
                status,
                milestone = new
                {
                    startedAt = isCurrent ? standing.SeasonStartedAt : (DateTime?)null,
                    endsAt = isTimed ? standing.SeasonEndsAt : (DateTime?)null,
                    league = tables.Ranks[rank].League,
                    rank,
                    points = isCurrent ? standing.Points : 0,
                    pointsToSaveRank = tables.Ranks.PointsToSave(rank),
                    pointsToRankUp = tables.Ranks[rank].Points,
                    isSecuredRank = isCurrent && standing.IsSecured(tables.Ranks),
                    isLeagueUp = rank < tables.Ranks.Ranks.Count && tables.Ranks[rank + 1].League > tables.Ranks[rank].League,
                },
                packs,
            },
        };
    }
}
