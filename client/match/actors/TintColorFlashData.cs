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

    public bool Loop { get; set; }

    /// <summary>Seconds until the colour is full.</summary>
    public float ShowTintDuration { get; set; } = 0.08f;

    public Curve ShowTintCurve { get; set; } = Curve.Smooth(0f, 1f);

    /// <summary>Seconds until it is gone again.</summary>
    public float HideTintDuration { get; set; } = 0.2f;

    public Curve HideTintCurve { get; set; } = Curve.Smooth(0f, 1f);

    public SoundDesign? SoundToPlay { get; set; }

    public float SoundDelay { get; set; }
}
