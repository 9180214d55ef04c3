using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Features.Rewards;

/// <summary>The packs that were claimed last. They come in the same answer as what <see cref="RewardsData"/> keeps of it.</summary>
public sealed class MissionPacksData : BaseDataRecord
{
    [JsonProperty("packs", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public PackedReward[]? Packs { get; private set; }

    public override IReadOnlyList<string> JsonAliases => ["prizes"];

    public override string GetJSONName() => "missionPacks";

    public void WipeData() => Packs = null;
}
