using Client.Core.Records;
using Client.Server;
using Newtonsoft.Json;

namespace Client.Features.Rewards;

/// <summary>What the server itself describes of the last claim. The packs have a record of their own.</summary>
public sealed class RewardsData : BaseDataRecord
{
    public const string RootName = "rewards_root";

    /// <summary>They are shown before the packs.</summary>
    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> Widgets { get; private set; } = [];

    public override IReadOnlyList<string> JsonAliases => ["prizes"];

    public override string GetJSONName() => "rewards";

    public void WipeData() => Widgets = [];
}
