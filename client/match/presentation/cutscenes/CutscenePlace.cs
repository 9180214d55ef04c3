using Client.Match.Actors;
using Scene.Objects;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Where an athlete stands in a cutscene, and what they do there.</summary>
public sealed class CutscenePlace : Component
{
    private const string UsualTrigger = "IdleBreaker";

    /// <summary>For the animator of figures that only act.</summary>
    public string ActorAnimationTrigger { get; init; } = string.Empty;

    public void Take(CutsceneActor actor)
    {
        actor.Actor.PlaceAt(SceneObject);
        actor.Actor.Transform.LocalScale = actor.Scale;
        if (actor.Actor.GetComponent<GBMatchAthleteActor>() is { } athlete)
        {
            // From now on the figure plays no football.
            athlete.Destroy();
            athlete.SetupMetaAnimator();
            if (actor.GoalClip is { } clip)
            {
                athlete.OverrideGoalAnimation(clip);
            }

            athlete.SetAnimatorTrigger(string.IsNullOrWhiteSpace(ActorAnimationTrigger) ? UsualTrigger : ActorAnimationTrigger);
        }
    }

    public void Clear()
    {
        foreach (var actor in SceneObject.Children.ToArray())
        {
            actor.Destroy();
        }
    }
}
