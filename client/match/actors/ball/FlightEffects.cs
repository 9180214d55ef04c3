using Scene.Objects;

namespace Client.Match.Actors.Ball;

/// <summary>Finds among the ball's effects those that a flight asks for.</summary>
internal sealed class FlightEffects(SceneObject ball)
{
    private readonly GBBallTrailVFX[] _trails = [.. ball.GetComponentsInChildren<GBBallTrailVFX>(includeInactive: true)];
    private readonly GBBallVFXOnStop[] _impacts = [.. ball.GetComponentsInChildren<GBBallVFXOnStop>(includeInactive: true)];
    private readonly GBBallTintComponent? _tint = ball.GetComponent<GBBallTintComponent>();
    private IReadOnlyList<string> _impactNames = [];

    public void Begin(BallMovementData flight)
    {
        _impactNames = flight.VFXOnStop;
        foreach (var name in flight.TrailsVFX)
        {
            if (Array.Find(_trails, trail => trail.Name == name) is { } trail)
            {
                trail.SceneObject.SetActive(true);
                trail.Play();
            }
        }

        _tint?.StartBallFlashTint(flight.BallTintData);
    }

    /// <summary>A flight ends with its impact once, however often it is stopped.</summary>
    public void StopTrails()
    {
        Array.ForEach(_trails, trail => trail.Stop());
        _tint?.DisableBallTint();
        foreach (var name in _impactNames)
        {
            Array.Find(_impacts, effect => effect.Name == name)?.Play();
        }

        _impactNames = [];
    }
}
