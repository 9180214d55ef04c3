using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Match.Teams;

/// <summary>Who plays whom, and what they wear.</summary>
public sealed class MatchTeamsData : BaseDataRecord
{
    [JsonProperty("home")]
    public TeamData? Home { get; private set; }

    [JsonProperty("away")]
    public TeamData? Away { get; private set; }

    [JsonProperty("homeTeamColors", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<TeamColorData> HomeTeamsColors { get; private set; } = [];

    [JsonProperty("awayTeamColors", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<TeamColorData> AwayTeamsColors { get; private set; } = [];

    public override string GetJSONName() => "teams";

    /// <summary>The colours of the kit that a side wears; those of its first kit when the server names one that is not there.</summary>
    public TeamColorData GetTeamColorForCurrentId(TeamSide side)
    {
        if (Home is null || Away is null)
        {
            return new TeamColorData();
        }

        var (team, colors) = side == TeamSide.Home ? (Home, HomeTeamsColors) : (Away, AwayTeamsColors);
        return colors.Find(color => color.ColorId == team.ColorId) ?? colors.FirstOrDefault() ?? new TeamColorData();
    }
}

public sealed class TeamData
{
    /// <summary>The kit.</summary>
    [JsonProperty("uniform")]
    public string? ColorId { get; init; }

    [JsonProperty("name")]
    public string? TeamName { get; init; }

    [JsonProperty("flag")]
    public string? FlagSignature { get; init; }

    public int TeamPower { get; init; }
}
