using Client.Core.Records;
using Client.Server;
using Newtonsoft.Json;

namespace Client.Features.Rewards;

/// <summary>What was claimed last.</summary>
public sealed class RewardsData : BaseDataRecord
{
    public const string RootName = "rewards_root";

    [JsonProperty("packs", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public PackedReward[] Packs { get; private set; } = [];

    /// <summary>What the server describes itself. It is shown before the packs.</summary>
    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> Widgets { get; private set; } = [];

    public override IReadOnlyList<string> JsonAliases => ["prizes"];

    public override string GetJSONName() => "rewards";

    public void WipeData() => (Packs, Widgets) = ([], []);
}
