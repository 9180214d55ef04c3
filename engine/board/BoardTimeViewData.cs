namespace Engine.Board;

/// <summary>What the caller's pitch looks like at a moment of the caller's clock.</summary>
public sealed class BoardTimeViewData(float time, List<AthleteViewData> athletes, BallViewData ball)
{
    public float Time { get; } = time;

    public List<AthleteViewData> Athletes { get; } = athletes;

    public BallViewData Ball { get; } = ball;
}
