using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Match.Selection;

public sealed class MatchSelectionData : BaseDataRecord
{
    /// <summary>Seconds until an athlete that the game has chosen obeys the user.</summary>
    [JsonProperty("selectDelay")]
    public float SelectDelay { get; private set; } = 0.1f;

    public string? SelectedActorId { get; set; }

    /// <summary>Whether the user gets the athlete of their team who wins the ball.</summary>
    public bool AutoSelectionEnabled { get; set; } = true;

    /// <summary>Who would be next.</summary>
    public string? NextSwitchTargetActorId { get; set; }

    public override string GetJSONName() => "matchSelectionModule";
}
