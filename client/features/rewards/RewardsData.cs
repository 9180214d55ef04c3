using Client.Core.Records;
using Client.Server;
using Newtonsoft.Json;

namespace Client.Features.Rewards;

/// <summary>The server's widgets for what was claimed last.</summary>
public sealed class RewardsData : BaseDataRecord
{
    public const string RootName = "rewards_root";

    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> Widgets { get; private set; } = [];

    public override IReadOnlyList<string> JsonAliases => ["prizes"];

    public override string GetJSONName() => "rewards";

    public void WipeData() => Widgets = [];
}

/// <summary>What was claimed last.</summary>
public sealed class MissionPacksData : BaseDataRecord
{
    [JsonProperty("packs", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public PackedReward[]? Packs { get; private set; }

    public override IReadOnlyList<string> JsonAliases => ["prizes"];

    public override string GetJSONName() => "missionPacks";

    public void WipeData() => Packs = null;
}
