using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>A complete placement of the athletes and, where it matters, of the ball.</summary>
public sealed class BoardPositionsData(List<AthletePositionData> athletes, BallViewData? ball)
{
    [JsonProperty("athletes", Required = Required.Always)]
    public List<AthletePositionData> Athletes { get; } = athletes;

    [JsonProperty("ball")]
    public BallViewData? Ball { get; set; } = ball;

    public BoardPositionsData Mirror(Vector2 size) => new([.. Athletes.Select(a => a.Mirror(size))], Ball?.Mirror(size));
}
