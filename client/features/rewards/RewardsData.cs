using Client.Core.Records;
using Client.Features.Ballers;
using Client.Server;
using Newtonsoft.Json;
using Scene.Layout;

namespace Client.Features.Rewards;

/// <summary>What the server itself describes of the last claim. The packs have a record of their own.</summary>
public sealed class RewardsData : BaseDataRecord
{
    public const string RootName = "rewards_root";

    /// <summary>They are shown before the packs.</summary>
    [JsonProperty("widgets", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<ServerWidgetData> Widgets { get; private set; } = [];

    /// <summary>Ends when the player has seen the packs that are being shown; none when there are none.</summary>
    public TaskCompletionSource? ObjectRewardsSource { get; set; }

    /// <summary>The same for what the server describes.</summary>
    public TaskCompletionSource? WidgetRewardsSource { get; set; }

    /// <summary>The places at which currencies can be shown.</summary>
    public Dictionary<string, RectTransform> RewardsLocalPlacements { get; } = [];

    /// <summary>There from the start of the game on.</summary>
    public BallersCollectionRarityColorsSO RarityColors { get; set; } = null!;

    /// <summary>Whether the button of the settings comes back after a new athlete has been presented.</summary>
    public bool ShowSettingsAfterClaim { get; set; }

    public override IReadOnlyList<string> JsonAliases => ["prizes"];

    public override string GetJSONName() => "rewards";

    public void WipeData() => Widgets = [];
}
