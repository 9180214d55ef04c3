using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Match.Presentation.Celebration;

public sealed class MatchEndCelebrationData : BaseDataRecord
{
    public const string VfxAssetName = "GBEndMatchVFX";
    public const string UIAssetName = "GBMatchEndUI";

    /// <summary>Seconds from the athletes' last gesture to the end.</summary>
    [JsonProperty("celebration_duration")]
    public float CelebrationDuration { get; private set; }

    /// <summary>In seconds.</summary>
    [JsonProperty("fade_duration")]
    public float FadeDuration { get; private set; }

    /// <summary>Seconds of the camera's flight along the pitch.</summary>
    [JsonProperty("camera_duration")]
    public float CameraFlyDuration { get; private set; }

    public override string GetJSONName() => "end_celebration";
}

/// <summary>Time is up, or the player has seen enough.</summary>
public sealed record CelebrationEndEvent;

public sealed record RemoveCelebrationVfxEvent;
