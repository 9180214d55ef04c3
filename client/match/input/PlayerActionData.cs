using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Match.Input;

public sealed class PlayerActionData : BaseDataRecord
{
    /// <summary>How far a slide goes that does not say so itself, in units of the world.</summary>
    [JsonProperty(nameof(DefaultSlideDistance))]
    public float DefaultSlideDistance { get; private set; } = 2f;

    /// <summary>How far ahead a full stick aims, in units of the world.</summary>
    [JsonProperty(nameof(DistancePerInput))]
    public float DistancePerInput { get; private set; } = 4f;

    /// <summary>Beyond this deflection of the stick the athlete runs.</summary>
    [JsonProperty("runMagnitude")]
    public float RunMagnitude { get; private set; } = 0.8f;

    public bool IsInputAllowed { get; set; }

    public bool IsMoveAllowed { get; set; }

    public override string GetJSONName() => "playerAction";
}
