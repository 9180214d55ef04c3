using Server.Players;
using Server.Rpc;

namespace Server.Rewards;

/// <summary>What a player has just got.</summary>
public sealed class Grant
{
    public List<RewardPack> Packs { get; } = [];

    /// <summary>Steps towards new athletes.</summary>
    public List<UnlockEvent> Unlocks { get; } = [];

    public void Add(Grant other)
    {
        Packs.AddRange(other.Packs);
        Unlocks.AddRange(other.Unlocks);
    }

    /// <summary>The records that present it.</summary>
    public Answer ToAnswer(Player player) => new()
    {
        ["prizes"] = new { packs = Packs },
        ["athleteUnlocks"] = ToRecord(Unlocks),
        ["playerInventory"] = player.Wallet.ToInventory(),
    };

    /// <summary>The same for currencies that are to unwrap themselves: a widget for each.</summary>
    public Answer ToGift(Player player)
    {
        var answer = ToAnswer(player);
        answer["prizes"] = new
        {
            widgets = from pack in Packs
                      from currency in pack.Currencies ?? new Dictionary<string, PackAmount>()
                      let reward = new { type = currency.Key, amount = currency.Value.Amount }
                      select new { id = "gift", asset = "claim_rewards", payload = new { type = "claim_rewards", reward } },
        };
        return answer;
    }

    /// <summary>An empty list is sent too: otherwise the client would go through the last steps again.</summary>
    public static object ToRecord(IReadOnlyList<UnlockEvent> unlocks) =>
        new { widgets = unlocks.Count == 0 ? [] : new[] { new { payload = new { events = unlocks } } } };
}
