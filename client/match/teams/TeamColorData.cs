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
    public string? ColorId { get; init; }

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color UIPrimaryColor { get; init; } = Color.White;

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color UISecondaryColor { get; init; } = Color.White;

    /// <summary>For signs that stand in the world, such as markers.</summary>
    [JsonProperty("UIWoldSpaceColor"), JsonConverter(typeof(ColorJsonConverter))]
    public Color UIWorldSpaceColor { get; init; } = Color.White;

    [JsonProperty("_sequenceColors"), JsonConverter(typeof(ListColorJsonConverter))]
    public List<Color> SequenceColors { get; init; } = [Color.White];

    public TeamColorType CurrentTeamColorType { get; init; }

    public AthleteUniformColorData EveryOtherRoleUniformColorData { get; init; } = new();

    public AthleteUniformColorData GKUniformColorData { get; init; } = new();

    public List<TeamColor> TeamColors { get; init; } = [];

    public List<TeamGradient> TeamGradients { get; init; } = [];

    public TeamColor? GetTeamColor(string id) => TeamColors.Find(color => color.ColorId == id);

    public TeamGradient? GetTeamGradient(string id) => TeamGradients.Find(gradient => gradient.GradientId == id);

    public AthleteUniformColorData GetAthleteUniformColorBasedOnRole(AthleteRoleType role) =>
        role == AthleteRoleType.Goalkeeper ? GKUniformColorData : EveryOtherRoleUniformColorData;

    /// <summary>Beyond the end of the sequence it is the first one again.</summary>
    public Color GetCutSceneColor(int index) => SequenceColors[index < SequenceColors.Count ? index : 0];
}

public sealed class AthleteUniformColorData
{
    [JsonConverter(typeof(ColorJsonConverter))]
    public Color ShirtColor { get; init; } = Color.White;

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color PatternColor { get; init; } = Color.White;

    /// <summary>A pattern against a plain shirt: then nobody needs the colours to tell the sides apart.</summary>
    public KitPattern Pattern { get; init; }

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color EndsColor { get; init; } = new(0.5f, 0.5f, 0.5f);

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color ShortsColor { get; init; } = Color.Black;

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color ShoesPrimaryColor { get; init; } = Color.White;

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color ShoesSecondaryColor { get; init; } = Color.White;
}

public sealed class TeamColor
{
    public string? ColorId { get; init; }

    [JsonConverter(typeof(ColorJsonConverter))]
    public Color Color { get; init; } = Color.White;
}

public sealed class TeamGradient
{
    public string? GradientId { get; init; }

    public SerializableGradient? Gradient { get; init; }
}
