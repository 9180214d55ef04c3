using Server.Lobby;
using Server.Missions;
using Server.Players;
using Server.Rewards;
using Server.Rpc;
using Server.Tables;

namespace Server.Inbox;

/// <summary>Prizes that nobody has collected in time.</summary>
public sealed class InboxScene(GameTables tables, MissionProgress missions)
{
    public Answer Get(PlayerCall call)
    {
        var prizes = missions.Waiting(call.Player, call.Now).ToList();
        List<object> widgets = [.. prizes.Select(Message)];
        if (prizes.Count > 0)
        {
            var messageSummary = new { total = prizes.Count, nearestExpiresAt = prizes.Min(prize => prize.ExpiresAt) };
            widgets.Add(new { id = "status", asset = "inbox_status", payload = new { type = "inbox_status", messageSummary } });
        }

        var topBar = new { type = "inboxSceneTopBar", balance = LobbyMethods.Balance(call.Player) };
        return new Answer
        {
            ["inbox"] = new { widgets, components = new { topBar } },
        };
    }

    private object Message(Prize prize)
    {
        var track = prize.Track == null ? null : tables.Missions[prize.Track];
        var chapter = track?.ChapterOf(prize.Mission) ?? 1;
        return new
        {
            id = prize.Id,
            asset = "inbox_message",
            payload = new
            {
                type = "claim_inbox_prize",
                payload = new
                {
                    type = track == null ? "tournament" : "mission",
                    sourceType = track?.Kind ?? "tournament",
                    claim = new { cta = new[] { new { action = "claim_prizes", sig = prize.Id } } },
                    expiresAt = prize.ExpiresAt,
                    packs = RewardPacks.Preview(prize.Reward, PackPlace.MissionGuaranteed),
                    place = prize.Place,
                    mission = track == null ? null : new
                    {
                        saga = new { chapter },
                        type = chapter == 1 || track.Kind == "skills-packs" ? track.Kind : $"pro_{track.Kind}",
                        progress = new { type = track.Missions[prize.Mission].Type, target = track.Missions[prize.Mission].Target },
                    },
                },
            },
        };
    }
}
