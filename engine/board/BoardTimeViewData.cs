namespace Engine.Board;

/// <summary>What the caller's pitch looks like at a moment of the caller's clock.</summary>
public sealed class BoardTimeViewData(float time, List<AthleteViewData> athletes, BallViewData ball)
{
    public float Time { get; set; } = time;

    public List<AthleteViewData> Athletes { get; set; } = athletes;

    public BallViewData Ball { get; set; } = ball;
}
