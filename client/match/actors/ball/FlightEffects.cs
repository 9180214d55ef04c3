/*
 * Collects the effects below the ball once, when it is constructed, and afterwards picks them by
 * name. Begin starts the trails and the tint of a flight and remembers its impact effects, which
 * StopTrails plays after ending the rest. A name that matches nothing is skipped silently.
 */
using Scene.Objects;

namespace Client.Match.Actors.Ball;

/// <summary>Finds among the ball's effects those that a flight asks for.</summary>
internal sealed class FlightEffects(SceneObject ball)
{
    private readonly GBBallTrailVFX[] _vfxTrails = [.. ball.GetComponentsInChildren<GBBallTrailVFX>(includeInactive: true)];
    private readonly GBBallVFXOnStop[] _vfxEffectsOnStop = [.. ball.GetComponentsInChildren<GBBallVFXOnStop>(includeInactive: true)];
    private readonly GBBallTintComponent? _ballTintComponent = ball.GetComponent<GBBallTintComponent>();
    private IReadOnlyList<string> _vfxOnStop = [];

    public void Begin(BallMovementData flight)
    {
        // Replaces the names of a flight that was not stopped, so its impact no longer plays.
        _vfxOnStop = flight.VFXOnStop;
        foreach (var name in flight.TrailsVFX)
        {
            if (Array.Find(_vfxTrails, trail => trail.Name == name) is { } trail)
            {
                // The search includes inactive trails, so this one may still be switched off.
                trail.SceneObject.SetActive(true);
                trail.Play();
            }
        }

        _ballTintComponent?.StartBallFlashTint(flight.BallTintData);
    }

    /// <summary>A flight ends with its impact once, however often it is stopped.</summary>
    public void StopTrails()
    {
        Array.ForEach(_vfxTrails, trail => trail.Stop());
        _ballTintComponent?.DisableBallTint();
        foreach (var name in _vfxOnStop)
        {
            Array.Find(_vfxEffectsOnStop, effect => effect.Name == name)?.Play();
        }

        // Emptied so that a second stop finds no impact left to play.
        _vfxOnStop = [];
    }
}
