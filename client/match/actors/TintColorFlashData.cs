using Client.Core.Json;
using Client.Ui.Sound;
using Newtonsoft.Json;
using Scene;
using Scene.Animation;
using Scene.Assets;

namespace Client.Match.Actors;

/// <summary>A flash of colour on an athlete or the ball.</summary>
public sealed class TintColorFlashData : IAsset<TintColorFlashData>
{
    public static string Folder => "match/flashes";

    public static string Extension => ".json";

    [JsonProperty("color"), JsonConverter(typeof(ColorJsonConverter))]
    public Color Color { get; init; } = Color.White;

    public int NoOfCycles { get; init; } = 1;

    public bool Loop { get; init; }

    /// <summary>Seconds until the colour is full.</summary>
    public float ShowTintDuration { get; init; } = 0.08f;

    public Curve ShowTintCurve { get; init; } = Curve.Smooth(0f, 1f);

    /// <summary>Seconds until it is gone again.</summary>
    public float HideTintDuration { get; init; } = 0.2f;

    public Curve HideTintCurve { get; init; } = Curve.Smooth(0f, 1f);

    public SoundDesign? SoundToPlay { get; init; }

    public float SoundDelay { get; init; }

    public static TintColorFlashData Read(AssetFile file) => file.ReadJson<TintColorFlashData>();
}
