using Server.Missions;
using Server.Players;
using Server.Rewards;
using Server.Rpc;
using Server.Tables;

namespace Server.Inbox;

/// <summary>Prizes that the player has not collected in time.</summary>
public sealed class InboxScene(GameTables tables, MissionProgress missions)
{
    public Answer Get(PlayerCall call)
    {
        var widgets = missions.Waiting(call.Player, call.Now).Select(prize => Message(call.Player, prize));
        var topBar = new { type = "inboxSceneTopBar", balance = call.Player.Wallet.ToBalance() };
        return new Answer
        {
            ["inbox"] = new { widgets, components = new { topBar } },
        };
    }

    private object Message(Player player, Prize prize)
    {
        var mission = MissionOf(prize);
        var kind = mission is null ? "tournament" : "mission";
        return new
        {
            id = prize.Id,
            asset = prize.SeasonPoints is null ? "inbox_message" : "inbox_season",
            payload = new
            {
                type = "claim_inbox_prize",
                payload = new
                {
                    type = kind,
                    sourceType = kind,
                    claim = new { cta = new[] { new { action = "claim_prizes", sig = prize.Id } } },
                    expiresAt = prize.ExpiresAt,
                    packs = RewardPacks.Preview(Granter.Exchange(tables, player, prize.Reward), PackPlace.MissionGuaranteed),
                    place = prize.Place,
                    mission,
                },
            },
        };
    }

    private object? MissionOf(Prize prize)
    {
        // What the season pass and the last rank bring: the client has the words for so many league points among its missions, and a
        // card of its own for it.
        if (prize.SeasonPoints is { } points)
        {
            return Mission("quest", chapter: 1, MissionFacts.PointsType, points);
        }

        if (prize.Track is null)
        {
            return null;
        }

        var track = tables.Missions[prize.Track];
        var (chapter, mission) = (track.ChapterOf(prize.Mission), track.Missions[prize.Mission]);
        var type = chapter == 1 || track.Kind == "skills-packs" ? track.Kind : $"pro_{track.Kind}";
        return Mission(type, chapter, mission.Type, mission.Target);
    }

    private static object Mission(string type, int chapter, string goal, int target) =>
        new { saga = new { chapter }, type, progress = new { type = goal, target } };
}
