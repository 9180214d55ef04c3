using Scene.Animation;
using Scene.Objects;

namespace Client.Match.Presentation.Cutscenes;

/// <summary>Where somebody stands in a cutscene, and what they do there.</summary>
public sealed class CutscenePlace : Component
{
    /// <summary>A state of the animator for figures that only act.</summary>
    public string ActorAnimation { get; init; } = "Idle";

    public void Take(CutsceneActor actor)
    {
        actor.Actor.PlaceAt(SceneObject);
        actor.Actor.Transform.LocalScale = actor.Scale;
        actor.Actor.GetComponent<Animator>()?.Play(actor.GoalClip ?? ActorAnimation);
    }

    public void Clear()
    {
        foreach (var actor in SceneObject.Children.ToArray())
        {
            actor.Destroy();
        }
    }
}
