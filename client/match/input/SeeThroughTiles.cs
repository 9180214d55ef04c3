using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ui;
using Scene;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;

namespace Client.Match.Input;

/// <summary>
/// Controls never hide what matters: a tile with the ball or the user's athlete behind it grows faint, and who knows the keys sees the
/// stick only while the mouse is in use. What would do nothing at the moment sleeps.
/// </summary>
internal sealed class SeeThroughTiles(
    IMatchInputModuleInternal module, World world, SceneObject stick, SceneObject[] buttons, Predicate<SceneObject> isAsleep)
{
    private const float Faint = 0.2f;
    private const float Asleep = 0.5f;
    private const float SecondsToFade = 0.15f;

    // A figure is higher than the point at its feet.
    private static readonly Vector3 Chest = new(0f, 0.9f, 0f);

    public void Update()
    {
        var ball = module.MatchCamera.ToScreen(module.GetBallPosition());
        var athlete = module.GetSelectedAthlete() is { } selected
            ? module.MatchCamera.ToScreen(module.GetAthletePosition(selected) + Chest)
            : ball;
        foreach (var button in buttons)
        {
            if (button.IsActiveInHierarchy)
            {
                FadeTo(button, Math.Min(AlphaOver(button), isAsleep(button) ? Asleep : 1f)).BlocksTouches = !isAsleep(button);
            }
        }

        var isStickNeeded = !module.IsExperienced || world.Input.State.Device == Device.Mouse;
        FadeTo(stick, isStickNeeded ? AlphaOver(stick) : 0f);

        float AlphaOver(SceneObject tile) =>
            tile.GetComponent<RectTransform>() is { } rect && (rect.ContainsScreenPoint(ball) || rect.ContainsScreenPoint(athlete))
                ? Faint
                : 1f;
    }

    private CanvasGroup FadeTo(SceneObject tile, float alpha)
    {
        var group = tile.GetComponent<CanvasGroup>() ?? tile.AddComponent<CanvasGroup>();
        group.Alpha = group.Alpha.MoveTowards(alpha, world.Time.UnscaledDeltaTime / SecondsToFade);
        return group;
    }
}
