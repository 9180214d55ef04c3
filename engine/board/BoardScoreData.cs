/*
 * Counts goals for both sides; BoardData.Goal raises them through AddScore, where any side but
 * Away counts for Home.
 */
using Newtonsoft.Json;

namespace Engine.Board;

public sealed class BoardScoreData
{
    [JsonProperty("home")]
    public int Home { get; set; }

    [JsonProperty("away")]
    public int Away { get; set; }

    public void AddScore(AthleteTeamSide side)
    {
        if (side == AthleteTeamSide.Away)
        {
            Away++;
        }
        else
        {
            Home++;
        }
    }
}
