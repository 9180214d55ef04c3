using Server.Players;
using Server.Rewards;
using Server.Rpc;
using Server.Tables;

namespace Server.Tournaments;

/// <summary>The tournament as its screen, the lobby and the summary of a match show it.</summary>
public sealed class TournamentScene(GameTables tables, TournamentRules tournaments)
{
    public Answer Get(PlayerCall call)
    {
        var (player, table) = (call.Player, tables.Tournaments);
        var entry = player.Tournament!;
        var mode = table.Mode(entry.Number);
        return new Answer
        {
            ["tournaments"] = new
            {
                widgets = new object[]
                {
                    Widget("tournament_paytable", mode, new
                    {
                        type = "tournament_paytable",
                        paytable = new
                        {
                            mode = mode.Id,
                            participation = mode.Participation,
                            win = mode.Win,
                            tie = mode.Tie,
                            goal = mode.Goal,
                            upto1goal = mode.Goals[0],
                            upto2goals = mode.Goals[1],
                            upto3goals = mode.Goals[2],
                            upto4goals = mode.Goals[3],
                            upto4goalsAndMore = mode.Goals[4],
                        },
                        eligibility = new
                        {
                            eligibilityPoints = entry.Eligibility,
                            eligibilityThreshold = table.Eligibility,
                            points = entry.Points,
                        },
                    }),
                    Widget("tournament_standings", mode, new
                    {
                        type = "tournament_standings",
                        leaderboard = tournaments.Standings(player, entry, call.Now).Select(row => new
                        {
                            nickname = row.Nickname,
                            place = row.Place,
                            points = row.Points,
                            isPlayer = row.IsPlayer,

                            // Amounts come last: so they stand one below the other.
                            packs = tournaments.PrizeFor(row.Place) is { } prize ? RewardPacks.Preview(prize).Reverse() : [],
                        }),
                        rewardsCount = table.Prizes[^1].Place,
                    }),
                    Widget("tournament_milestones", mode, new
                    {
                        type = "tournament_milestones",
                        milestones = new
                        {
                            current = table.Milestones.Count(milestone => milestone.Points <= entry.Points) - 1,
                            points = entry.Points,
                            all = table.Milestones.Select((milestone, i) => new
                            {
                                milestone = i,
                                label = milestone.Label,
                                points_threshold = milestone.Points,
                            }),
                        },
                    }),
                },
                components = new
                {
                    topBar = new
                    {
                        type = "tournamentTopBar",
                        countdown = new { asset = "", type = "countdown", endsAt = tournaments.EndsAt(entry.Number) },
                        tournamentType = "weekly",
                        tournamentMode = mode.Id,
                        settingsIcon = new { asset = "", type = "settingsIcon" },
                    },
                    prompts = Array.Empty<object>(),
                },
            },
        };
    }

    public object LobbyIcon(Player player, DateTime now)
    {
        var entry = player.Tournament!;
        var isOpen = tournaments.IsOpen(player);
        var place = isOpen && tournaments.IsIn(entry) ? tournaments.Place(player, entry, now) : (int?)null;
        var isPrizeWaiting = player.TournamentPrizes(now).Any();
        return new
        {
            type = "tournamentIcon",

            // There lies what the last one has brought, and the card speaks of that one.
            scene = isPrizeWaiting ? "inbox" : "tournaments",
            isVisible = tables.Tournaments.UnlockAtRank <= player.Standing.Rank + 1,
            mode = tables.Tournaments.Mode((isPrizeWaiting ? player.LastTournament ?? entry : entry).Number).Id,
            startAt = Calendar.Start(entry.Number, tables.Tournaments.Days),
            endAt = tournaments.EndsAt(entry.Number),
            unlock = isOpen ? null : new { rank = tables.Tournaments.UnlockAtRank },
            status = new
            {
                type = !isOpen ? "locked"
                    : place is null ? "not-eligible"
                    : tournaments.PrizeFor(place.Value) is null ? "not-in-prizes"
                    : "in-prizes",
                eligibilityPoints = entry.Eligibility,
                threshold = tables.Tournaments.Eligibility,
                place = place ?? 0,
            },
        };
    }

    /// <summary>What a match has changed, and prizes of the last tournament.</summary>
    public IEnumerable<object> InSummary(Player player, FinishedMatch match, DateTime now)
    {
        var unlockAtRank = tables.Tournaments.UnlockAtRank;
        var isUnlockedNow = match.Before.Rank < unlockAtRank && tournaments.IsOpen(player);
        if (unlockAtRank == player.Standing.Rank + 1)
        {
            yield return InSummary(new { type = "locked_feature", feature = "tournaments", unlockAtRank });
        }
        else if (isUnlockedNow || match.Tournament is not null)
        {
            // Without an event the client would take it for locked.
            yield return InSummary(new
            {
                type = "tournament_progression",
                events = match.Tournament is null ? [Eligibility("eligibilityGained", 0, 0)] : Events(match.Tournament),
                tournament = new { endsAt = tournaments.EndsAt(player.Tournament!.Number) },
                isUnlockedNow,
            });
        }

        var claims = player.TournamentPrizes(now).Select(prize => new
        {
            place = prize.Place,
            cta = new[] { new { action = "claim_prizes_in_match_summary_scene", sig = prize.Id } },
        }).ToList();
        if (claims.Count > 0)
        {
            yield return InSummary(new { type = "tournament_claims", claims });
        }
    }

    private static object Widget(string asset, TournamentMode mode, object payload) => new { id = asset, asset, mode = mode.Id, payload };

    private static object InSummary(object payload) => new { asset = "tournament_widget", payload };

    private object[] Events(TournamentStep step)
    {
        if (!tournaments.IsIn(step.Before))
        {
            var type = tournaments.IsIn(step.After) ? "eligibilityPassed" : "eligibilityGained";
            return [Eligibility(type, step.After.Eligibility, step.Before.Eligibility)];
        }

        return
        [
            new
            {
                type = "pointsGained",
                place = new { current = step.PlaceAfter, previous = step.PlaceBefore },
                points = new { current = step.After.Points, previous = step.Before.Points },
            },
            new { type = "rewardsUpdated", rewardsThreshold = tables.Tournaments.Prizes[^1].Place },
        ];
    }

    private object Eligibility(string type, int current, int previous) =>
        new { type, threshold = tables.Tournaments.Eligibility, points = new { current, previous } };
}
