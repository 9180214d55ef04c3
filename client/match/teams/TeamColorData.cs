using Client.Core.Json;
using Newtonsoft.Json;
using Scene;
using Scene.Rendering;

namespace Client.Match.Teams;

/// <summary>Colour families: each has its backgrounds and confetti.</summary>
public enum TeamColorType
{
    Blue = 0,
    Pink = 1,
    Yellow = 2,
    Orange = 3,
    Red = 4,
}

/// <summary>Everything that is coloured when a team wears one kit.</summary>
public sealed class TeamColorData
{
    public string? ColorId { get; set; }

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color UIPrimaryColor { get; set; } = Color.White;

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color UISecondaryColor { get; set; } = Color.White;

    /// <summary>For signs that stand in the world, such as markers.</summary>
    [JsonProperty("UIWoldSpaceColor"), JsonConverter(typeof(ColorJsonConverter))]
    public Color UIWorldSpaceColor { get; set; } = Color.White;

    [JsonProperty("_sequenceColors"), JsonConverter(typeof(ListColorJsonConverter))]
    public List<Color> SequenceColors { get; set; } = [Color.White];

    public TeamColorType CurrentTeamColorType { get; set; }

    public AthleteUniformColorData EveryOtherRoleUniformColorData { get; set; } = new();

    public AthleteUniformColorData GKUniformColorData { get; set; } = new();

    public List<TeamColor> TeamColors { get; set; } = [];

    public List<TeamGradient> TeamGradients { get; set; } = [];

    public TeamColor? GetTeamColor(string id) => TeamColors.Find(color => color.ColorId == id);

    public TeamGradient? GetTeamGradient(string id) => TeamGradients.Find(gradient => gradient.GradientId == id);

    /// <summary>Beyond the end of the sequence it is the first one again.</summary>
    public Color GetCutSceneColor(int index) => SequenceColors[index < SequenceColors.Count ? index : 0];
}

public sealed class AthleteUniformColorData
{
    [JsonConverter(typeof(ColorJsonConverter))]
    public Color ShirtColor { get; set; } = Color.White;

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color PatternColor { get; set; } = Color.White;

    /// <summary>A pattern against a plain shirt: then nobody needs the colours to tell the sides apart.</summary>
    public KitPattern Pattern { get; set; }

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color EndsColor { get; set; } = new(0.5f, 0.5f, 0.5f);

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color ShortsColor { get; set; } = Color.Black;

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color ShoesPrimaryColor { get; set; } = Color.White;

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color ShoesSecondaryColor { get; set; } = Color.White;
}

public sealed class TeamColor
{
    public string? ColorId { get; set; }

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color Color { get; set; } = Color.White;
}

public sealed class TeamGradient
{
    public string? GradientId { get; set; }

    public SerializableGradient? Gradient { get; set; }
}
