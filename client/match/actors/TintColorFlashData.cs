using Client.Core.Json;
using Client.Ui.Sound;
using Newtonsoft.Json;
using Scene;
using Scene.Animation;

namespace Client.Match.Actors;

/// <summary>A flash of colour on an athlete or the ball.</summary>
public sealed class TintColorFlashData
{
    [JsonProperty("color"), JsonConverter(typeof(ColorJsonConverter))]
    public Color Color { get; set; } = Color.White;

    [JsonProperty("noOfCycles")]
    public int NumberOfCycles { get; set; } = 1;

    [JsonProperty("loop")]
    public bool Loop { get; set; }

    /// <summary>Seconds until the colour is full.</summary>
    [JsonProperty("showTintDuration")]
    public float ShowTintDuration { get; set; } = 0.08f;

    [JsonProperty("showTintCurve")]
    public Curve ShowTintCurve { get; set; } = Curve.Smooth(0f, 1f);

    /// <summary>Seconds until it is gone again.</summary>
    [JsonProperty("hideTintDuration")]
    public float HideTintDuration { get; set; } = 0.2f;

    [JsonProperty("hideTintCurve")]
    public Curve HideTintCurve { get; set; } = Curve.Smooth(0f, 1f);

    [JsonProperty("soundToPlay")]
    public SoundDesign? SoundToPlay { get; set; }

    [JsonProperty("soundDelay")]
    public float SoundDelay { get; set; }
}
