using Server.Players;
using Server.Rpc;
using Server.Tables;

namespace Server.Missions;

/// <summary>One mission of a player.</summary>
/// <param name="Index">Its place on the track, from 0.</param>
public sealed record MissionAt(MissionTrack Track, MissionRound Round, int Index)
{
    private const string Claim = "claim-mission";

    /// <summary>Also the signature by which it is claimed.</summary>
    public string Id => Signature.Of(Claim, Track.Id, Round.Number, Index);

    public Mission Mission => Track.Missions[Index];

    public int Chapter => Track.ChapterOf(Index);

    public int Done => Round.Done(Index);

    public bool IsFulfilled => Index < Round.Fulfilled;

    public bool IsClaimed => Round.Claimed.Contains(Index);

    /// <summary>What a fulfilled mission pays, with all that the bet has added.</summary>
    public Reward Reward => Mission.Reward.WithCurrenciesOf((Mission.Wagered ?? new Reward()) * Round.Multipliers[Index]);

    /// <summary>The track's id, the round's number and the mission's place, if the signature claims a mission.</summary>
    public static string[]? Read(string signature) => Signature.Read(signature, Claim, 3);

    /// <summary>What the player has fulfilled and not claimed.</summary>
    public static IEnumerable<MissionAt> Unclaimed(MissionTrack track, MissionRound round) =>
        Enumerable.Range(0, round.Fulfilled).Select(mission => new MissionAt(track, round, mission)).Where(at => !at.IsClaimed);
}
