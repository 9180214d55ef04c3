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

    /// <summary>
    /// Without steps the client keeps those that the player has not seen yet: an athlete from a purchase that a crash cut short is
    /// presented with the next prize.
    /// </summary>
    public static object ToRecord(IReadOnlyList<UnlockEvent> unlocks) =>
        new { widgets = unlocks.Count == 0 ? null : new[] { new { payload = new { events = unlocks } } } };
}
